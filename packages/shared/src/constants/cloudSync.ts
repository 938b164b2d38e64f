/** The time of sync items that only say what every new record says. Any other version of them wins. */
export const VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME = 144_000_000
