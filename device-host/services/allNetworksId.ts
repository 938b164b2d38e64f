/** How the app names all networks together. */
export const allNetworksId = 'zodoradaz--0'
