import { buildLnToBtcPath } from '@shared/accounts/lightningIds'
import { KelvraInternalError, KelvraLocalError } from '@shared/errors'
import type { LightningEncodedTx } from '@shared/types/lightning'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { SignTransactionParams } from '../../base/types'
import type { ClientLightning } from '../client/ClientLightning'
import { readEncodedTx } from '../payments/readEncodedTx'
import type { LightningSignedTx } from '../payments/LightningSignedTx'
import type { LightningSigner } from './LightningSigner'

/** Allows the Lightning service to pay an invoice, once. */
export async function signPayment({
  account,
  client,
  isTestnet,
  signer,
  unsignedTx,
  password,
  deviceParams,
}: SignTransactionParams & {
  account: NetworkAccount
  client: ClientLightning
  isTestnet: boolean
  signer: LightningSigner
}): Promise<LightningSignedTx> {
  const encodedTx: LightningEncodedTx = readEncodedTx(unsignedTx.encodedTx)
  const { invoice: paymentRequest, paymentHash, expired, amount } = encodedTx
  const created = Number(encodedTx.created)
  const address = account.addressDetail.normalizedAddress
  const template = await client.fetchSignTemplate(address, 'transfer')
  if (template.type !== 'transfer') throw new KelvraLocalError('Wrong transfer signature type')

  const { nonce, randomSeed } = template
  const signature = await signer.signApiMessage({
    msgPayload: { ...template, paymentHash, paymentRequest, expired, created, nonce, randomSeed },
    address,
    path: buildLnToBtcPath({ path: account.path, isTestnet }),
    password,
    deviceParams,
  })
  if (!signature || typeof nonce !== 'number' || typeof randomSeed !== 'number') {
    throw new KelvraInternalError('Invalid signature')
  }
  const payment = {
    amount,
    created,
    expired,
    nonce,
    paymentHash,
    paymentRequest,
    randomSeed,
    signature,
    testnet: isTestnet,
  }
  return { txid: paymentHash, rawTx: JSON.stringify(payment), nonce, randomSeed, encodedTx }
}
