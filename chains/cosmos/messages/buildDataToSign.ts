import { EMessageTypesCommon } from '@shared/enums/messageTypes'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readFields } from '@shared/helpers/readFields'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { TransactionWrapper } from '../transactions/TransactionWrapper'

const { bytesToText, utf8ToBytes } = bytesHelpers

/**
 * A text in the form in which sites have it signed, by ADR-36 of the Cosmos SDK: a transaction of no chain, so that the
 * signature moves nothing. What it says lies in no block, so the finished transaction carries the key and the signature
 * alone.
 */
export function buildDataToSign({
  unsignedMsg: { type, message },
  signerAddress,
}: {
  unsignedMsg: UnsignedMessage
  signerAddress: string
}): TransactionWrapper {
  if (type !== EMessageTypesCommon.SIMPLE_SIGN) throw new KelvraLocalError('Unsupported message type')
  const request: unknown = JSON.parse(message)
  const { data, signer } = readFields(request)
  if (typeof data !== 'string') throw new KelvraLocalError('There is no text to sign')
  if (signer !== signerAddress) {
    throw new KelvraLocalError(`The text is for ${String(signer)} to sign, not for ${signerAddress}`)
  }
  const value = { signer, data: bytesToText(utf8ToBytes(data), 'base64') }
  return new TransactionWrapper({
    chain_id: '',
    account_number: '0',
    sequence: '0',
    fee: { amount: [], gas: '0' },
    msgs: [{ type: 'sign/MsgSignData', value }],
    memo: '',
  })
}
