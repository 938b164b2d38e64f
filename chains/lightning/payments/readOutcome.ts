import {
  ChannelInsufficientLiquidityError,
  InvoiceAlreadyPaid,
  InvoiceExpiredError,
  KelvraError,
  KelvraServerApiError,
  NoRouteFoundError,
} from '@shared/errors'
import { quoting } from '@shared/errors/quoteNode'
import { ELnPaymentStatusEnum } from '@shared/enums/lightningPaymentStatus'
import { getErrorText } from '@shared/errors/getErrorText'
import type { LightningPaymentStatus } from '@shared/types/lightning'
import type { TxRefusal } from '../../base/types'

/** The Lightning service has given a payment up. */
class PaymentFailed extends KelvraError {}

function createFailure(message = ''): Error {
  if (message.toLowerCase() === 'invoice is already paid') return new InvoiceAlreadyPaid()
  if (message === 'no_route') return new NoRouteFoundError()
  if (message === 'insufficient_balance') return new ChannelInsufficientLiquidityError()
  if (message === 'invoice expired') return new InvoiceExpiredError()
  return quoting(new PaymentFailed({ message }))
}

/** Whether a payment is through. Nothing as long as it runs or isn't known; throws why it has failed. */
export function readOutcome({ status, data }: LightningPaymentStatus): 'paid' | undefined {
  if (status === ELnPaymentStatusEnum.SUCCESS) return 'paid'
  if (status === ELnPaymentStatusEnum.FAILED) throw createFailure(data?.message)
  return undefined
}

const failures = [ChannelInsufficientLiquidityError, InvoiceExpiredError, NoRouteFoundError, PaymentFailed]

/** A server that is busy or down, or behind a proxy that answers with a page, may have taken the payment all the same. */
const isClear = ({ code }: KelvraServerApiError) =>
  typeof code === 'number' && code !== 200 && code !== 429 && (code < 500 || code > 599)

/** An invoice is paid once: that ours is paid already means that an earlier try of the same payment was heard. */
export function readRefusal(error: unknown): TxRefusal | undefined {
  if (error instanceof InvoiceAlreadyPaid) return { kind: 'known' }
  const isFailure = failures.some((Failure) => error instanceof Failure)
  const isRefused = isFailure || (error instanceof KelvraServerApiError && isClear(error))
  return isRefused ? { kind: 'never', message: getErrorText(error), isFinal: true } : undefined
}
