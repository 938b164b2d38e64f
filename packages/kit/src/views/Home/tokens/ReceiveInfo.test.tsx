/*
 * Renders the view of an empty account for three kinds of account and checks whether the button
 * for receiving is there. The hook for the active account returns one shared object, which each
 * case fills before it renders.
 */
import { screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { renderPage } from '@kit/testing/renderPage'
import { ReceiveInfo } from './ReceiveInfo'

const shown = vi.hoisted(() => ({ activeAccount: {} }))
vi.mock('@kit/states/jotai/contexts/accountSelector', async (load) => ({
  ...(await load<object>()),
  useActiveAccount: () => shown,
}))

const own = { id: 'hd-1', type: 'hd', backuped: true }

it.each([
  ['an own account', own, "hd-1--m/44'/60'/0'/0/0", true],
  ['one whose phrase nobody has written down', { ...own, backuped: false }, "hd-1--m/44'/60'/0'/0/0", false],
  ['an address that is only watched', { id: 'watching', type: 'watching' }, 'watching--60--0x1', false],
])('leads to receiving with %s: %#', async (_, wallet, id, isOffered) => {
  shown.activeAccount = { wallet, account: { id }, network: { id: 'evm--1' } }
  renderPage(ReceiveInfo)
  // This text is expected in all three cases, so waiting for it keeps a missing button from being
  // mistaken for a page that isn't drawn yet.
  await screen.findByText('No tokens')
  expect(screen.queryByRole('button', { name: 'Receive' }) !== null).toBe(isOffered)
})
