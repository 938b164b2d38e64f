import { createIntl } from 'react-intl'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  createDecodedTx,
  createHistoryTx,
  createTransfer,
  createTransferInfo,
} from '@chains/testing/testRecords'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ESendingState } from '@shared/enums/sendingState'
import { en } from '@shared/locale/en'
import { ETranslations } from '@shared/locale/ETranslations'
import de from '@shared/locale/translations/de.json'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'
import {
  listAlgorandAttributes,
  listLightningAttributes,
  listTronAttributes,
  listXrpAttributes,
} from './chains/txAttributes'
import { describeTx } from './describeTx'
import { explainState } from './explainState'
import { findEarlier } from './findEarlier'
import { getTxParties } from './getTxParties'
import { getTxStatusTextProps } from './getTxStatusTextProps'
import { loadHistoryEntry } from './loadHistoryEntry'

const intl = createIntl({ locale: 'en', messages: en })
const own = '0xA'
const { FUNCTION_CALL, TOKEN_APPROVE } = EDecodedTxActionType
const approval = {
  from: own,
  to: '0xT',
  spender: '0xB',
  isInfiniteAmount: false,
  tokenIdOnNetwork: '0xT',
  icon: '',
  name: 'Test dollar',
  symbol: 'tUSD',
  decimals: 6,
}

const show = (sends: Partial<DecodedTxTransferInfo>[], receives: Partial<DecodedTxTransferInfo>[]) => {
  const transfer = { sends: sends.map(createTransferInfo), receives: receives.map(createTransferInfo) }
  const decodedTx = createDecodedTx({ actions: [createTransfer({ ...transfer, to: '0xB' })] })
  return { decodedTx, accountAddress: own, intl }
}

it("tells who paid whom, without the account's own change", () => {
  const toMany = show([{ from: own }], [{ to: '0xB' }, { to: '0xC' }, { to: '0xD' }, { to: own }])
  expect(getTxParties({ ...toMany, isUtxo: true })).toEqual({
    from: { address: own },
    to: { count: '3 addresses' },
  })
  const toOne = show([{ from: '0xOld', isOwn: true }], [{ to: '0xChange', isOwn: true }, { to: '0xB' }])
  expect(getTxParties({ ...toOne, isUtxo: true })).toEqual({
    from: { address: '0xOld' },
    to: { address: '0xB' },
  })
  const toSelf = show(
    [{ from: own }],
    ['0xChange', '0xB'].map((to) => ({ to, isOwn: true })),
  )
  expect(getTxParties({ ...toSelf, isUtxo: true }).to).toEqual({ address: '0xB' })
  const fromOne = show([{ from: '0xC' }], [{ to: '0xTheirChange' }, { to: own }])
  expect(getTxParties({ ...fromOne, isUtxo: true })).toEqual({
    from: { address: '0xC' },
    to: { address: own },
  })
  expect(getTxParties(toMany)).toEqual({ from: { address: own }, to: { address: '0xB' } })
  // Another account signed it, and its addresses are only claimed.
  const claimed = show([{ from: own, to: '0xLookAlike', isUnsigned: true }], [])
  expect(getTxParties(claimed).to).toEqual({ address: '0xLookAlike', isUnsigned: true })
})

it.each<[string, DecodedTxAction]>([
  [
    'tUSD-Freigabe widerrufen',
    { type: TOKEN_APPROVE, tokenApprove: { ...approval, amount: '0', label: 'Revoke tUSD allowance' } },
  ],
  [
    `${'W'.repeat(23)}…-Freigabe widerrufen`,
    { type: TOKEN_APPROVE, tokenApprove: { ...approval, amount: '0', symbol: `\u202E${'W'.repeat(99)}` } },
  ],
  ['Freigabe', { type: TOKEN_APPROVE, tokenApprove: { ...approval, amount: '5', label: 'Approve' } }],
  [
    'Contract-Interaktion',
    { type: FUNCTION_CALL, functionCall: { from: own, to: '0xT', functionName: 'Contract Interaction' } },
  ],
  ['toString', { type: FUNCTION_CALL, functionCall: { from: own, to: '0xT', functionName: 'toString' } }],
])('says “%s” in German, though the server spoke English when it was stored', (title, action) => {
  const historyTx = createHistoryTx({ actions: [action] })
  const german = createIntl({ locale: 'de', messages: de })
  expect(describeTx({ historyTx, intl: german }).title).toBe(title)
})

it('shows what only its own chain knows of a transaction, also when it is nought', () => {
  const withExtra = (extraInfo: unknown) => ({ decodedTx: createDecodedTx({ extraInfo }) })
  const xrp = withExtra({ ledgerIndex: 0, lastLedgerSequence: 7, destinationTag: 0 })
  expect(listXrpAttributes(xrp).map(({ value }) => value)).toEqual(['7', '0'])
  expect(listXrpAttributes(withExtra(null))).toEqual([])
  expect(listAlgorandAttributes(withExtra({ note: 'hi' }))).toMatchObject([{ value: 'hi(aGk=)' }])
  const txDetails = { preimage: '0xserver' }
  expect(listLightningAttributes({ ...withExtra(null), txDetails })).toMatchObject([{ value: '0xserver' }])
  expect(listLightningAttributes({ ...withExtra({ preImage: '0xown' }), txDetails })).toMatchObject([
    { value: '0xown' },
  ])
})

it.each<[OnChainHistoryTx['receipt'], string]>([
  [{ energyUsageTotal: 5, netFee: 345_000, netFeeCost: 1000 }, '345'],
  [{ energyUsageTotal: 5, netFee: 0, netFeeCost: 1000, netUsage: 268 }, '268'],
  [{ energyUsageTotal: 5 }, '0'],
])('counts the bandwidth of %o', (receipt, bandwidth) => {
  const [{ value }] = listTronAttributes({ decodedTx: createDecodedTx(), txDetails: { receipt } })
  expect(value).toEqual({
    id: ETranslations.global_energy_bandwidth_num,
    values: { num_1: '5', num_2: bandwidth },
  })
})

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
const { Asleep, Lost, Unanswered } = ESendingState

it('calls no payment to a bridge a success while nobody knows of its payout', () => {
  expect(getTxStatusTextProps(Confirmed, { payout: 'unknown' }).key).toBe(ETranslations.global_unknown)
})

it.each<[string, EDecodedTxStatus, Partial<AccountHistoryTx>, RegExp]>([
  ['waits as usual', Pending, {}, /^$/],
  ['got no answer', Pending, { sending: Unanswered }, /hasn’t answered.*Speed it up or cancel/],
  ['was refused for now', Pending, { sending: Asleep, refusal: 'Full' }, /for a day.*last said: Full/],
  [
    'was replaced by the same',
    Dropped,
    { replacedBy: { txid: '0x1', isSamePayment: true } },
    /paid the same/,
  ],
  ['was replaced by another', Dropped, { replacedBy: { txid: '0x1' } }, /didn’t go through/],
  ['lost its place to something unknown', Dropped, { replacedBy: {} }, /can’t go through any more/],
  ['ran out', Dropped, { hasRunOut: true }, /ran out.*send it again/],
  ['was refused, taken and dropped', Dropped, { sending: Asleep }, /refused at first.*only if you want/],
  ['was refused for good', Dropped, { refusal: 'Too little' }, /^Too little$/],
  ['went through after all', Confirmed, { sending: Unanswered, replacedBy: {} }, /^$/],
])('says of a payment that %s what became of it and what to do', (_case, status, state, expected) => {
  const historyTx = { ...createHistoryTx({ status }), ...state }
  const lines = explainState({ historyTx, canReplaceTx: true, intl })
  expect(lines.join(' ')).toMatch(expected)
})

it.each([
  { goesFirst: 'one of this device', own: [6, 3, 2], next: 2, free: 7, leadsTo: 2, told: /first\.$/ },
  { goesFirst: 'one of another device', own: [6], next: 5, free: 7, told: /first, perhaps one from another/ },
  { goesFirst: 'one that got lost', own: [6], next: 5, free: 5, told: /is missing/ },
  { goesFirst: 'no other', own: [7, 6], next: 6, free: 8, told: /^$/ },
  { goesFirst: 'one that has gone through by now', own: [6, 5], next: 6, free: 7, told: /^$/ },
])('tells what a payment waits for: $goesFirst', async ({ own: nonces, next, free, leadsTo, told }) => {
  const answers: Record<string, unknown> = {
    'serviceNetwork.getVaultSettings': { nonceRequired: true },
    'serviceHistory.getAccountLocalHistoryPendingTxs': nonces.map((nonce) => createHistoryTx({ nonce })),
    'serviceAccountProfile.fetchAccountDetails': { nonce: next },
    'serviceSend.getNextNonce': free,
  }
  const ask = vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) => answers[name])
  const historyTx = { ...createHistoryTx({ nonce: 6, status: Pending }), isLocalCreated: true }
  const earlier = await findEarlier(historyTx)
  ask.mockRestore()
  expect(Object(earlier).decodedTx?.nonce).toBe(leadsTo)
  expect(explainState({ historyTx, canReplaceTx: true, earlier, intl }).join(' ')).toMatch(told)
})

it.each([
  [Lost, false, true],
  [Lost, true, false],
  [Asleep, true, true],
])('advises to clear only what has not ended by itself: %s, %s', (sending, endsByItself, isAdvised) => {
  const historyTx = { ...createHistoryTx({ status: Pending }), sending }
  const lines = explainState({ historyTx, canReplaceTx: false, endsByItself, intl })
  expect(/Clear pending/.test(lines.join(' '))).toBe(isAdvised)
})

it('believes what the chain says later of a settled payment where its first word isn’t the last', async () => {
  const historyTx = createHistoryTx({ status: Confirmed })
  const data = { tx: historyTx.decodedTx.txid, status: EOnChainHistoryTxStatus.Failed }
  const load = async (fixConfirmedTxEnabled: boolean) => {
    const ask = vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) => {
      return name === 'serviceNetwork.getVaultSettings' ? { fixConfirmedTxEnabled } : { data }
    })
    const entry = await loadHistoryEntry({ params: { accountId: 'a', networkId: 'ton--mainnet', historyTx } })
    expect(ask).toHaveBeenCalledWith(
      'serviceHistory.fetchHistoryTxDetails',
      expect.objectContaining({ fixConfirmedTxStatus: fixConfirmedTxEnabled }),
    )
    ask.mockRestore()
    return entry?.historyTx.decodedTx.status
  }
  expect([await load(true), await load(false)]).toEqual([EDecodedTxStatus.Failed, Confirmed])
})

it('hears that the chain has taken back the block of a payment from here', async () => {
  const historyTx = { ...createHistoryTx({ status: Confirmed }), isLocalCreated: true }
  const current = createHistoryTx({ status: Pending })
  const answers: Record<string, unknown> = {
    'serviceJournal.findCurrentEntry': current,
    'serviceNetwork.getVaultSettings': {},
  }
  const ask = vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) => answers[name])
  const entry = await loadHistoryEntry({ params: { accountId: 'a', networkId: 'evm--1', historyTx } })
  ask.mockRestore()
  expect(entry?.historyTx.decodedTx.status).toBe(Pending)
})

it('has the other pages hear of a payment that it finds in a block', async () => {
  const historyTx = { ...createHistoryTx({ status: Pending }), isLocalCreated: true }
  const { txid: txId } = historyTx.decodedTx
  const answers: Record<string, unknown> = {
    'serviceJournal.findCurrentEntry': historyTx,
    'serviceNetwork.getVaultSettings': {},
    'serviceHistory.fetchHistoryTxDetails': { data: { tx: txId, status: EOnChainHistoryTxStatus.Success } },
  }
  const ask = vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) => answers[name])
  await loadHistoryEntry({ params: { accountId: 'a', networkId: 'evm--1', historyTx } })
  expect(ask).toHaveBeenCalledWith('serviceJournal.getTxOutcome', expect.objectContaining({ txId }))
  ask.mockRestore()
})
