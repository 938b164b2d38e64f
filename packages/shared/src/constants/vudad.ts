/** Stands at the server in place of a master password that was reset. */
export const RESET_CLOUD_SYNC_MASTER_PASSWORD_UUID = '9D2A6E14-7B3F-4C08-A5E1-3C6B8F0D4A29'

/** Ten groups of five letters, joined by hyphens. */
export const TRANSFER_PAIRING_CODE_LENGTH = 59
/** The first two of them name the room. The server never learns the others. */
export const TRANSFER_ROOM_ID_LENGTH = 11
/** Encrypted under the pairing code, it proves to the other device that this one knows the code. */
export const TRANSFER_VERIFY_STRING = 'kelvra-transfer-v01'
