export const MAX_LENGTH_ACCOUNT_NAME = 80
/** What a hardware device has room for. */
export const MAX_LENGTH_HW_LABEL_NAME = 32
