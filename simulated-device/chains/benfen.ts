/*
 * Serves Benfen with the handler makers written for Sui, given its own name, coin symbol and
 * dialect.
 */
import { bfcDialect } from '@chains/bfc/bfcDialect'
import type { DeviceHandlers } from '../firmware/DeviceSide'
import { getAddress, signMessage, signTransaction } from './sui'

const benfen = { name: 'Benfen', symbol: 'BFC', dialect: bfcDialect } as const

export const benfenHandlers: DeviceHandlers = {
  BenfenGetAddress: getAddress(benfen),
  BenfenSignTx: signTransaction(benfen),
  BenfenSignMessage: signMessage(benfen),
}
