import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { writeData } from './writeTransaction'

/** A transaction of nobody, whose script is the message: devices and sites know messages in this form. */
const emptyTransaction = new Uint8Array(48)
/** It has one signer, without an address. */
emptyTransaction[25] = 1

export const writeMessage = (message: string): Uint8Array =>
  Uint8Array.from([...emptyTransaction, ...writeData(bytesHelpers.utf8ToBytes(message))])
