/** Failures in a row of the route in use, after which another is looked for. */
export const IP_TABLE_SNI_FAILURE_THRESHOLD = 10
/** Least time between two speed tests that failures set off. */
export const IP_TABLE_SPEED_TEST_COOLDOWN_MS = 120_000
/** How much faster an address must be, as a part of the domain's time. */
export const IP_TABLE_PERFORMANCE_IMPROVEMENT_THRESHOLD = 0.3
export const IP_TABLE_SPEED_TEST_ITERATIONS = 3
export const IP_TABLE_SPEED_TEST_DELAY_MS = 200
export const IP_TABLE_SPEED_TEST_TIMEOUT_MS = 3000
export const IP_TABLE_INITIAL_SPEED_TEST_DELAY_MS = 10_000
export const IP_TABLE_CDN_FETCH_TIMEOUT_MS = 10_000
