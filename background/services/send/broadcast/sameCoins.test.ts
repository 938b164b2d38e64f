/*
 * Checks on four ledgers that a payment is refused when it would spend coins of an earlier one
 * that is still on its way. Each case starts its own ledger and server, prepares two payments,
 * loses the first while sending and then tries the second.
 */
import { expect, it } from 'vitest'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { createCardanoLedger } from '../../../../tests/support/ada/createCardanoLedger'
import {
  createCkbLedger,
  createFriend as createCkbFriend,
} from '../../../../tests/support/ckb/createCkbLedger'
import { createKaspaLedger } from '../../../../tests/support/kaspa/createKaspaLedger'
import { createFriend as createKaspaFriend } from '../../../../tests/support/kaspa/kaspaPeer'
import {
  createFriend as createNexaFriend,
  createNexaLedger,
} from '../../../../tests/support/nexa/createNexaLedger'
import { createSignerAccount } from '../../../testing/createSignerAccount'
import { look, readStates } from '../../../testing/pay'
import { preparePayment } from '../../../testing/preparePayment'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const cardanoFriend = 'addr1vx2fxv2umyhttkxyxp8x0dlpdt3k6cwng5pxj3jhsydzers66hrl8'

// Two pages were open, and the first payment hasn't reached the network when the second is confirmed.
it.each([
  { name: 'Cardano', createLedger: createCardanoLedger, createFriend: (): string => cardanoFriend },
  { name: 'Kaspa', createLedger: createKaspaLedger, createFriend: createKaspaFriend },
  { name: 'Nervos', createLedger: createCkbLedger, createFriend: createCkbFriend },
  { name: 'Nexa', createLedger: createNexaLedger, createFriend: createNexaFriend },
])('lets no payment take the coins of one on its way: $name', async ({ createLedger, createFriend }) => {
  const ledger = createLedger()
  const chain = await startScriptedTestChain(ledger)
  const { app, address } = await createSignerAccount(ledger)
  // One coin of 1000 has to serve both payments, so they are bound to collide.
  ledger.fund(address, '1000')
  // Both are prepared before either is sent, so neither can know of the other's coins yet.
  const [first, second] = [
    await preparePayment({ ...app, to: createFriend(), amount: '100' }),
    await preparePayment({ ...app, to: createFriend(), amount: '200' }),
  ]
  const { serviceSend } = app.backgroundApi
  // The ledger hasn't seen the first payment, so the refusal has to come from what the app itself
  // remembers.
  chain.loseSending({ times: 1 })
  await serviceSend.batchSignAndSendTransaction(first.send)
  await expect(serviceSend.batchSignAndSendTransaction(second.send)).rejects.toThrow('uses the same coins')
  for (const _look of [1, 2]) await look(app)
  // The lost payment still gets through, and the refused one leaves no entry in the history.
  expect(await readStates(app)).toEqual([EDecodedTxStatus.Confirmed])
  await chain.stop()
})
