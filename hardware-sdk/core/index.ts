/** What the app asks of the SDK without a call to a device. */
export * from './facts/capabilityRules'
export * from './facts/deviceFacts'
export { readFeatures } from './facts/readFeatures'
export { getHomeScreenDefaultList, getHomeScreenHex, getHomeScreenSize } from './homeScreens/homeScreens'
export { getHDPath, serializedPath } from './methods/helpers/paths'
export { getOutputScriptType, getScriptType } from '@shared/accounts/scriptTypes'
export { getEnv } from './getEnv'
export * as PROTO from '../protocol/numbers'
