/** How many accounts may tell of their activity while the server has named no number. */
export const NOTIFICATION_ACCOUNT_ACTIVITY_DEFAULT_MAX_ACCOUNT_COUNT = 20
export const NOTIFICATION_ACCOUNT_ACTIVITY_DEFAULT_ENABLED = false
