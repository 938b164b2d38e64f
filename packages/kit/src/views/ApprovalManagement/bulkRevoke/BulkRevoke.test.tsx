/*
 * Runs the bulk page with two revocations on two networks, of which one fails to give a fee. It
 * checks that the run can start all the same, that only the network with a known fee is sent a
 * transaction, and that the error stays visible after the end.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { withApprovalListProvider } from '@kit/states/jotai/contexts/approvalList'
import { renderPage } from '@kit/testing/renderPage'
import { BulkRevoke } from './BulkRevoke'
import { estimateRevocation, sendRevocation } from './sendRevocation'

vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

// Vitest lifts this call above the imports, so the page already gets the mocked functions.
vi.mock('./sendRevocation', () => ({ estimateRevocation: vi.fn(), sendRevocation: vi.fn() }))

const tokenInfo = { address: '0xt', symbol: 'GOLD', name: 'Gold', decimals: 18, isNative: false }
/**
 * The network id doubles as `uuid`, which keeps the two list keys distinct.
 */
const unsignedTxs = ['evm--1', 'evm--137'].map((networkId) => ({
  encodedTx: {},
  uuid: networkId,
  accountId: 'a',
  networkId,
  approveInfo: { owner: '0xa', spender: '0xb', amount: '0', tokenInfo },
}))

it('revokes on the networks that answer, and nothing where nobody could tell the fee', async () => {
  vi.mocked(estimateRevocation).mockImplementation(async ({ networkId }) => {
    if (networkId === 'evm--1') throw Object.assign(new Error('Network Error'), { code: 'ERR_NETWORK' })
    const feeInfos = [{ feeInfo: { common: { nativeSymbol: 'POL' } } }]
    // `Object()` returns `any`, which lets this partial answer pass as a full estimate.
    return Object({ fees: { feeInfos, totalNativeForDisplay: '0.1' } })
  })
  vi.mocked(sendRevocation).mockResolvedValue({ kind: 'needless' })
  renderPage(
    withApprovalListProvider(() => <BulkRevoke {...{ unsignedTxs, tokenMap: {}, contractMap: {} }} />),
  )
  await screen.findByText(/^Network error/)
  const button = screen.getByRole('button', { name: 'Revoke (2)' })
  // The button is enabled once one of the two networks has answered.
  await waitFor(() => expect(button.getAttribute('aria-disabled')).toBeNull())
  fireEvent.click(button)
  await screen.findByRole('button', { name: 'Finish' })
  // The button counted 2, yet only one revocation was sent.
  expect(vi.mocked(sendRevocation).mock.calls.map(([{ networkId }]) => networkId)).toEqual(['evm--137'])
  await screen.findByText(/^Network error/)
})
