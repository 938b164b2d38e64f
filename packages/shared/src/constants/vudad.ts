/** Stands at the server in place of a master password that was reset. */
export const RESET_CLOUD_SYNC_MASTER_PASSWORD_UUID = '9D2A6E14-7B3F-4C08-A5E1-3C6B8F0D4A29'
