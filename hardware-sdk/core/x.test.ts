/*
 * Checks at compile time only: `ChainCalls` must fit the `nearGetAddress` part of `HardwareSdk`.
 */
import type { HardwareSdk } from '@chains/base/types'
import type { ChainCalls } from './HardwareSDK'
declare const calls: ChainCalls
export const a: Pick<HardwareSdk, 'nearGetAddress'> = calls
