/*
 * Checks which buttons TxOverview offers for a pending transaction, depending on whether an
 * earlier one is waiting. Background calls are answered by a mock, and the test itself decides
 * when two of the answers arrive.
 */
import { act, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createHistoryTx } from '@chains/testing/testRecords'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { appLocale } from '@shared/locale/appLocale'
import { TxOverview } from './TxOverview'

const createPending = (nonce: number) => ({
  ...createHistoryTx({ nonce, status: EDecodedTxStatus.Pending, networkId: 'evm--1', encodedTx: {} }),
  isLocalCreated: true,
})

// The transaction shown has nonce 6. With nonce 5 also waiting it is second in line, so a hint and
// View take the place of Speed up.
it.each([
  { waiting: [6, 5], told: 1, offered: ['View', 'Cancel'] },
  { waiting: [6], told: 0, offered: ['Speed up', 'Cancel'] },
])(
  'offers $offered from the first, whatever the network says: $waiting',
  async ({ waiting, ...expected }) => {
    // Placeholders until the promises below hand over their real resolve and reject.
    let tellWaiting = (_txs: unknown) => {}
    let fail = (_error: Error) => {}
    const answers: Record<string, unknown> = {
      'serviceNetwork.getVaultSettings': { nonceRequired: true, replaceTxEnabled: true },
      'serviceHistory.getAccountLocalHistoryPendingTxs': new Promise((resolve) => (tellWaiting = resolve)),
      'serviceAccountProfile.fetchAccountDetails': new Promise((_, reject) => (fail = reject)),
    }
    // A call that isn't listed in answers resolves to undefined.
    const ask = vi
      .spyOn(backgroundApiProxy, 'callBackground')
      .mockImplementation(async (name) => answers[name])
    const listButtons = () => screen.queryAllByRole('button').map(({ textContent }) => textContent)
    await act(async () =>
      render(
        <RawIntlProvider value={appLocale.intl}>
          <TxOverview historyTx={createPending(6)} description={{ title: '', transfers: [] }} />
        </RawIntlProvider>,
      ),
    )
    // No button may appear before the list of pending transactions is known.
    expect(listButtons()).toEqual([])
    const check = () => {
      expect(listButtons()).toEqual(expected.offered)
      expect(screen.queryAllByText(/earlier payment/)).toHaveLength(expected.told)
    }
    await act(async () => tellWaiting(waiting.map(createPending)))
    check()
    // The same check has to hold after the account request fails, so the offer can't depend on its
    // answer.
    await act(async () => fail(new Error('No answer')))
    check()
    ask.mockRestore()
  },
)
