/*
 * One waiting entry, shared by both cases, is settled with varying server details, to show when it
 * comes back untouched and which of its fields the answer overrides.
 */
import { expect, it } from 'vitest'
import { createHistoryTx } from '@chains/testing/testRecords'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { settlePendingTx } from './settlePendingTx'

const { Success, Failed, Pending } = EOnChainHistoryTxStatus
const pendingTx = createHistoryTx({
  txid: 'sent',
  owner: 'me',
  networkId: 'ton--mainnet',
  status: EDecodedTxStatus.Pending,
  totalFeeInNative: '2',
})
const settle = (details: Parameters<typeof settlePendingTx>[0]['details'], useRemoteTxId?: boolean) =>
  settlePendingTx({ pendingTx, details, useRemoteTxId })

it('settles a payment by its own details only', () => {
  // `toBe` asks for the very same object: while nothing is settled, no copy is made.
  expect(settle({ tx: 'sent', status: Pending })).toBe(pendingTx)
  expect(settle({ tx: 'other', status: Success })).toBe(pendingTx)
  // The ids differ in case only, so they match, yet the entry keeps its own spelling; the told fee
  // '1' replaces '2'.
  expect(settle({ tx: 'SENT', status: Failed, gasFee: '1' })).toMatchObject({
    id: pendingTx.id,
    decodedTx: { txid: 'sent', status: EDecodedTxStatus.Failed, totalFeeInNative: '1', isFinal: true },
  })
})

it("takes over the server's id where the chain goes by it, and remembers the old one", () => {
  // No fee is told here, so the estimated '2' stays.
  expect(settle({ tx: 'sent', eventId: 'event', status: Success }, true)).toMatchObject({
    id: 'ton--mainnet_me_event',
    originalId: pendingTx.id,
    decodedTx: { txid: 'event', originalTxId: 'sent', totalFeeInNative: '2' },
  })
})
