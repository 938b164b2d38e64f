/** What the app asks of the SDK without a call to a device. */
export * from './facts/capabilityRules'
export * from './facts/deviceFacts'
export { readFeatures } from './facts/readFeatures'
export { getHomeScreenDefaultList, getHomeScreenSize } from './facts/homeScreens'
export { getHDPath, serializedPath } from './methods/helpers/paths'
export { getOutputScriptType, getScriptType } from '@shared/accounts/scriptTypes'
export * as PROTO from '../protocol/numbers'
