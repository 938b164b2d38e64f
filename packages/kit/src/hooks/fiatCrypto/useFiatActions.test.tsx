/*
 * Checks that the hook answers from remembered offers while a new request is still open. Requests
 * are settled by hand: the mock stores a resolver for each network, and the test calls only the
 * first.
 */
import { renderHook, waitFor } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { appLocale } from '@shared/locale/appLocale'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { useFiatActions } from './useFiatActions'

const { eth, sol, zodoradaz } = presetNetworksMap

vi.mock('../useAppNavigation', () => ({ useAppNavigation: () => ({}) }))

it('knows at once what was on offer before, also among all networks, and nothing before it is told', async () => {
  const answers: Record<string, () => void> = {}
  const tokens = [{ networkId: eth.id, address: '', canBuy: true, canSell: false }]
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(
    (_, query) => new Promise((resolve) => (answers[Object(query).networkId] = () => resolve({ tokens }))),
  )
  const { result, rerender } = renderHook(
    ({ networkId }) => useFiatActions({ networkId, tokenAddress: '' }),
    {
      initialProps: { networkId: zodoradaz.id },
      wrapper: ({ children }) => <RawIntlProvider value={appLocale.intl}>{children}</RawIntlProvider>,
    },
  )
  expect(result.current).toEqual({ isUnknown: true })
  // Retries until the request has been made, since calling a missing resolver throws.
  await vi.waitFor(() => answers[zodoradaz.id]())
  await waitFor(() => expect(result.current.onBuy).toBeDefined())
  // The request for `eth` is never answered. Its token comes from the list fetched for
  // `zodoradaz`, so buying shows in the same render.
  rerender({ networkId: eth.id })
  expect(result.current).toEqual({ onBuy: expect.any(Function), onSell: undefined })
  // No remembered token belongs to `sol`, which gives an empty list: known, with nothing on offer.
  rerender({ networkId: sol.id })
  expect(result.current).toEqual({ onBuy: undefined, onSell: undefined })
})
