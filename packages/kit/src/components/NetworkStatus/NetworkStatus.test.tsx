import { act, render, screen, waitFor } from '@testing-library/react'
import type { RefObject } from 'react'
import { expect, it } from 'vitest'
import { perpsCommonConfigPersistAtom, perpsNetworkStatusAtom } from '@background/states/atoms'
import { RouterEventProvider, type RouterListener } from '@components/index'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { ERootRoutes, ETabRoutes } from '@shared/routes'
import { NetworkStatus } from './index'

const stateAt = (tab: ETabRoutes) => {
  const { Home, Perp } = ETabRoutes
  const routes = [Home, Perp].map((name) => ({ key: name, name }))
  const main = { index: routes.findIndex(({ name }) => name === tab), routes }
  return { routes: [{ name: ERootRoutes.Main, state: main }] } as unknown as Parameters<RouterListener>[0]
}

it('answers for the exchange where one trades, and for the internet elsewhere', async () => {
  const listeners: RefObject<RouterListener[]> = { current: [] }
  await perpsNetworkStatusAtom.set({ connected: false })
  render(
    <ThemeProvider>
      <RouterEventProvider value={listeners}>
        <NetworkStatus />
      </RouterEventProvider>
    </ThemeProvider>,
  )
  const go = (tab: ETabRoutes) => act(() => listeners.current.forEach((tell) => tell(stateAt(tab))))
  await screen.findByText('Online')
  await waitFor(() => expect(listeners.current).toHaveLength(1))
  go(ETabRoutes.Perp)
  // It may be there in a moment.
  await waitFor(() => expect(screen.queryByText(/Online|Offline/)).toBeNull())
  await act(() => perpsNetworkStatusAtom.set({ connected: false, isLost: true }))
  await screen.findByText('Offline')
  await act(() => perpsNetworkStatusAtom.set({ connected: true }))
  await screen.findByText('Online')
  await act(() => perpsNetworkStatusAtom.set({ connected: false, isLost: true }))
  go(ETabRoutes.Home)
  await screen.findByText('Online')
  go(ETabRoutes.Perp)
  await screen.findByText('Offline')
  // The exchange's own page doesn't use the app's connection.
  const perpConfigCommon = { usePerpWeb: true }
  await act(() => perpsCommonConfigPersistAtom.set({ perpConfigCommon, isOffered: true }))
  await screen.findByText('Online')
})
