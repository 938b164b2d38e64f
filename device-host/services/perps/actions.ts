/*
 * Lists the signed actions that the exchange carries out, each with the form its message must have
 * and the change it makes. `answerExchange` picks one by type, has it read the message, checks
 * signer and nonce, and only then runs it for the user it found. Changes go to the engine or to
 * `members`; a thrown `Refusal` becomes the error answer.
 */
import {
  ApproveAgentRequest,
  ApproveAgentTypes,
  ApproveBuilderFeeRequest,
  ApproveBuilderFeeTypes,
  CancelByCloidRequest,
  CancelRequest,
  OrderRequest,
  SetReferrerRequest,
  UpdateIsolatedMarginRequest,
  UpdateLeverageRequest,
  Withdraw3Request,
  Withdraw3Types,
} from '@nktkas/hyperliquid/api/exchange'
import { BigNumber } from 'bignumber.js'
import { approveAgent } from './approveAgent'
import type { SignedTypes } from './findSigner'
import type { Perps } from './Perps'
import { referralCode } from './perpConfig'
import { findCoin, nameBuilder, placeOrders } from './placeOrders'
import { readMessage, Refusal, type Form } from './readMessage'
import { withdraw } from './withdraw'

export type Action = {
  /** Of what only the user may sign. An agent signs the rest, too. */
  types?: SignedTypes
  /** Reads the whole message, then says what is to be done: what can't be read changes nothing. */
  read: (message: unknown) => (perps: Perps, user: string) => unknown
}

const define = <Message>(
  form: Form<Message>,
  run: (message: Message, perps: Perps, user: string) => unknown,
  types?: SignedTypes,
): Action => ({
  types,
  read: (value) => {
    // Throws for an unreadable message while `answerExchange` is still checking, so such a message
    // uses up no nonce.
    const message = readMessage(form, value)
    return (perps, user) => run(message, perps, user)
  },
})

/**
 * The engine gives its errors back as text; throwing them is what turns the answer into a refusal.
 */
const refuseWith = (error: string | undefined) => {
  if (error !== undefined) throw new Refusal(error)
}
const done = { type: 'default' }
const noOrder = { error: 'Order was never placed, already canceled, or filled.' }
/**
 * One status for each cancel, in the order asked: an order that is gone doesn't refuse the others.
 */
const cancelled = (statuses: unknown[]) => ({ type: 'cancel', data: { statuses } })

/** By type. What they give is the answer; what they throw is the refusal. */
export const actions: Readonly<Record<string, Action>> = {
  order: define(OrderRequest, ({ action }, perps, user) => ({
    type: 'order',
    data: { statuses: placeOrders(perps, user, action) },
  })),
  cancel: define(CancelRequest, ({ action }, { engine }, user) =>
    cancelled(action.cancels.map(({ o }) => (engine.cancel(user, o) ? 'success' : noOrder))),
  ),
  cancelByCloid: define(CancelByCloidRequest, ({ action }, { engine }, user) =>
    cancelled(
      action.cancels.map(({ cloid }) => {
        // The engine cancels by `oid`, so the client's own id is first looked up among this user's
        // orders.
        const order = engine.listOrders(user).find((other) => other.cloid === cloid)
        return order && engine.cancel(user, order.oid) ? 'success' : noOrder
      }),
    ),
  ),
  updateLeverage: define(UpdateLeverageRequest, ({ action }, { engine }, user) => {
    const type = action.isCross ? 'cross' : 'isolated'
    refuseWith(engine.setLeverage(user, findCoin(action.asset), { type, value: action.leverage }))
    return done
  }),
  updateIsolatedMargin: define(UpdateIsolatedMarginRequest, ({ action }, { engine }, user) => {
    // `ntli` counts millionths of a dollar: 2500000 becomes 2.5, and the sign is kept.
    const dollars = new BigNumber(action.ntli).shiftedBy(-6)
    refuseWith(engine.addMargin(user, findCoin(action.asset), dollars))
    return done
  }),
  setReferrer: define(SetReferrerRequest, ({ action: { code } }, { members }, user) => {
    // A referrer is set once; even the same code is refused the second time.
    if (members.referrers.has(user)) throw new Refusal('Referrer already set.')
    if (code !== referralCode) throw new Refusal('Referral code does not exist.')
    members.referrers.set(user, code)
    return done
  }),
  approveAgent: define(
    ApproveAgentRequest,
    ({ action }, perps, user) => {
      approveAgent(perps, user, action)
      return done
    },
    ApproveAgentTypes,
  ),
  approveBuilderFee: define(
    ApproveBuilderFeeRequest,
    ({ action: { builder, maxFeeRate } }, { members }, user) => {
      // From percent to tenths of a basis point: '0.05%' becomes 50. The limit of 100 is 0.1%,
      // which itself is still allowed.
      const fee = new BigNumber(maxFeeRate.replace('%', '')).times(1000)
      if (fee.gt(100)) throw new Refusal('Builder fee is too high.')
      // A later approval replaces the earlier one for the same user and builder, whether it is
      // higher or lower.
      members.builderFees.set(nameBuilder(user, builder), fee)
      return done
    },
    ApproveBuilderFeeTypes,
  ),
  withdraw3: define(
    Withdraw3Request,
    ({ action }, perps, user) => {
      withdraw(perps, user, action)
      return done
    },
    Withdraw3Types,
  ),
}
