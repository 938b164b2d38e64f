import { platformEnv } from './platformEnv'

/** Tells our servers which build asks. */
export const headerPlatform = [platformEnv.appPlatform, platformEnv.appChannel].filter(Boolean).join('-')
