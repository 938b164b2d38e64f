import { screen } from '@testing-library/react'
import { test, vi } from 'vitest'
import { renderPage } from '@kit/testing/renderPage'
import { createLastingStorage } from '@platform/browser/lastingStorage'
import { platform } from '@platform/index'
import { NotBackedUpEmpty } from './NotBackedUpEmpty'

vi.mock('@kit/states/jotai/contexts/accountSelector/atoms', async (load) => ({
  ...(await load<object>()),
  useActiveAccount: () => ({ activeAccount: {} }),
}))

const iPhone =
  'Mozilla/5.0 (iPhone; CPU iPhone OS 18_5 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko)'
const safari = `${iPhone} Version/18.5 Mobile/15E148 Safari/604.1`

test.each([
  ['in Safari', safari, false, /Safari may delete this wallet/],
  ['on the home screen', safari, true, /This browser may delete/],
  [
    'in another browser',
    `${iPhone} CriOS/138.0 Mobile/15E148 Safari/604.1`,
    false,
    /This browser may delete/,
  ],
])('what may become of a wallet without a backup %s', async (_, userAgent, isOnHomeScreen, told) => {
  const refuse = async () => false
  vi.stubGlobal('navigator', { userAgent, storage: { persist: refuse, persisted: refuse } })
  vi.stubGlobal('matchMedia', () => ({ matches: isOnHomeScreen }))
  const storage = createLastingStorage()
  vi.unstubAllGlobals()
  Object.assign(platform.lastingStorage, storage)
  renderPage(NotBackedUpEmpty)
  await screen.findByText(told)
})
