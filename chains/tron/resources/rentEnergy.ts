/*
 * Rents energy from a provider: creates an order, checks and signs the payment that comes with it,
 * and uploads the signed payment. A rental is kept per send as soon as its payment is signed, so a
 * retry after a failed upload hands in the same payment again instead of signing a second one. A
 * new order takes its place only once the old payment has certainly run out.
 */
import { getTronSourceFlag } from '@shared/constants/tronResources'
import { ETronResourceRentalPayType } from '@shared/enums/tronResourceRental'
import { KelvraError, UnreadableAnswerError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SignedTx } from '@shared/types/signedTx'
import type { TronResourceRentalInfo } from '@shared/types/unsignedTxUpdates'
import type { VaultBackground } from '../../base/types'
import type { ClientTron } from '../client/ClientTron'
import { findObstacle, getLastChanceMs } from '../payments/findObstacle'
import { readRentalPayment } from './readRentalPayment'
import type { RentalPayer } from './readRentalPayment'

/**
 * txid is set once the provider has the payment. Until then there is just payment.txid, the id it
 * was signed under.
 */
type Rental = { orderId: unknown; payment: SignedTx; expiration: number; txid?: string }

type Params = {
  backgroundApi: VaultBackground
  client: ClientTron
  accountId: string
  networkId: string
  payer: RentalPayer
  rental: TronResourceRentalInfo
  /** Names the send. */
  sendId: string
}

/** By send: each further press of "confirm" would rent and pay anew. Pages of a send don't outlive the app. */
const rentals = new Map<string, Rental>()

/** Pays the provider for energy, once per send. Gives the id of that payment. */
export async function rentEnergy(params: Params): Promise<string> {
  const { sendId } = params
  const rental = (await findEarlierRental(params)) ?? (await payForOrder(params))
  // Has to come before the upload: if that throws, the next try finds this payment. An order that
  // fails earlier leaves nothing behind.
  rentals.set(sendId, rental)
  rental.txid ??= await upload({ ...params, rental })
  return rental.txid
}

/** Nothing once its payment can't get into a block any more. */
async function findEarlierRental({ sendId, client }: Params): Promise<Rental | undefined> {
  const rental = rentals.get(sendId)
  if (!rental || rental.txid !== undefined) return rental
  const { expiration, payment } = rental
  const { txid } = payment
  // The provider took it, though its answer got lost.
  if ((await client.findTransaction({ txid })).isKnown) return { ...rental, txid }
  const obstacle = await findObstacle({ client, txid, expiration })
  // If it ran out 3 minutes ago by the node's time, it is dropped. After 1 minute, which is within
  // the margin, or after more than a day, when a node may have forgotten it, the same payment is
  // uploaded again.
  return obstacle?.isCertain ? undefined : rental
}

async function payForOrder(params: Params): Promise<Rental> {
  const { backgroundApi, accountId, networkId, payer, rental } = params
  const { createOrderParams, payType, isSwapTrxEnabled } = rental
  const isEnergyOnly = payType === ETronResourceRentalPayType.Token && !isSwapTrxEnabled
  const order = await askProvider({
    ...params,
    url: '/api/v1/order/create',
    data: { ...createOrderParams, ...(createOrderParams && isEnergyOnly && { extraTrxNum: 0 }) },
  })
  // Has to come before signing: it throws unless this is the payment that was agreed to.
  const encodedTx = await readRentalPayment({ transaction: order.transaction, rental, payer })
  const payment = await backgroundApi.serviceSend.signTransaction({
    accountId,
    networkId,
    unsignedTx: { encodedTx },
    signOnly: true,
  })
  const { expiration = 0 } = encodedTx.raw_data
  // Nobody has it yet. Sent now, it would stand in the way of the next one.
  const lastChance = getLastChanceMs({ client: params.client, txid: payment.txid, expiration })
  // A number means that the expiration has passed; a failed lookup doesn't stop the rental. A
  // missing expiration counts as 0, and so as passed.
  if ((await lastChance.catch(() => undefined)) !== undefined) {
    const message = appLocale.intl.formatMessage({ id: ETranslations.send_ran_out })
    throw new KelvraError({ autoToast: true, message })
  }
  return { orderId: order.orderId, payment, expiration }
}

async function upload({ rental, ...params }: Omit<Params, 'rental'> & { rental: Rental }): Promise<string> {
  const { orderId, payment } = rental
  // rawTx is JSON text, while the provider is sent the object.
  const signedData: unknown = JSON.parse(payment.rawTx)
  const { tx_ids: txids } = await askProvider({
    ...params,
    url: '/api/tronRent/uploadHash',
    data: { orderId, fromHash: payment.txid, signedData },
  })
  return Array.isArray(txids) ? String(txids[0] ?? '') : ''
}

async function askProvider({
  backgroundApi: { serviceAccountProfile },
  networkId,
  payer: { isTestnet },
  url,
  data,
}: Pick<Params, 'backgroundApi' | 'networkId' | 'payer'> & {
  url: string
  data: Record<string, unknown>
}): Promise<Record<string, unknown>> {
  const sourceFlag = getTronSourceFlag({ isTestnet })
  // sourceFlag comes last, so it replaces one that data may hold.
  const body = { method: 'post', url, data: { ...data, sourceFlag }, params: {} }
  const answer = await serviceAccountProfile.sendProxyRequestWithTrxRes({ networkId, body })
  if (!isPlainObject(answer)) throw new UnreadableAnswerError('The provider gave no readable answer')
  return answer
}
