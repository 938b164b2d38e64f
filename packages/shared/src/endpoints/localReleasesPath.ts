/** Where the local host has the release data of hardware devices. */
export const localReleasesPath = '/hardware-releases'
