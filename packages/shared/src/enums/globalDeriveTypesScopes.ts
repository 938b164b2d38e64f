/** Where a network's derivation type is chosen for all places at once. */
export enum EGlobalDeriveTypesScopes {
  global = 'global',
  swapTo = 'swapTo',
}
