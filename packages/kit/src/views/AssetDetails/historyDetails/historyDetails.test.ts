import { createIntl } from 'react-intl'
import { expect, it } from 'vitest'
import { createDecodedTx, createTransfer, createTransferInfo } from '@chains/testing/testRecords'
import { en } from '@shared/locale/en'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'
import {
  listAlgorandAttributes,
  listLightningAttributes,
  listTronAttributes,
  listXrpAttributes,
} from './chains/txAttributes'
import { getTxParties } from './getTxParties'

const intl = createIntl({ locale: 'en', messages: en })
const own = '0xA'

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
  const fromOne = show([{ from: '0xC' }], [{ to: own }])
  expect(getTxParties({ ...fromOne, isUtxo: true })).toEqual({
    from: { address: '0xC' },
    to: { address: own },
  })
  expect(getTxParties(toMany)).toEqual({ from: { address: own }, to: { address: '0xB' } })
  // Another account signed it, and its addresses are only claimed.
  const claimed = show([{ from: own, to: '0xLookAlike', isUnsigned: true }], [])
  expect(getTxParties(claimed).to).toEqual({ address: '0xLookAlike', isUnsigned: true })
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
