/** What a scene method returns in place of a value that isn't to be recorded. */
export const NO_LOG_OUTPUT = Symbol('NO_LOG_OUTPUT')
