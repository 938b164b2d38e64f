/*
 * Renders the note for a chosen set of coins and one stubbed balance, and checks when it stays
 * silent and where its button leads. The balance hook and the account selector's actions share one
 * hoisted object: a test puts the balance into it before rendering and reads the network switches
 * from its spy afterwards. The form for a node is mocked as a whole, so its recorded arguments
 * hand the test the callback that saving would run.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { renderPage } from '@kit/testing/renderPage'
import { showCustomRpcForm } from '@kit/views/Setting/customRpc/showCustomRpcForm'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { MovedCoinsNote } from './MovedCoinsNote'

const { dot, assethubPolkadot: assetHub } = presetNetworksMap
/**
 * Hoisted, since the mock factories below are lifted above ordinary constants and need this
 * object.
 */
const stubs = vi.hoisted(() => ({ value: {}, updateSelectedAccountNetwork: vi.fn() }))
vi.mock('@kit/views/Setting/customRpc/showCustomRpcForm')
vi.mock('@kit/states/jotai/contexts/tokenList', async (load) => ({
  ...(await load<object>()),
  // The note passes `{}` when the list has no Polkadot coin; without a `$key` there is no value,
  // which the last silent case relies on.
  useTokenValue: ({ $key }: { $key?: string }) => ($key ? stubs.value : undefined),
}))
vi.mock('@kit/states/jotai/contexts/accountSelector', async (load) => ({
  ...(await load<object>()),
  useAccountSelectorActions: () => ({ current: stubs }),
}))

const coinOf = ({ id, symbol }: typeof dot) => ({
  $key: id,
  networkId: id,
  isNative: true,
  address: symbol,
  symbol,
  name: symbol,
  decimals: 10,
  riskLevel: 0,
  logoURI: '',
})
const open = ({ networks, value }: { networks: (typeof dot)[]; value: object }) => {
  stubs.value = value
  renderPage(() => <MovedCoinsNote tokens={networks.map(coinOf)} />)
}
const nothing = { balanceParsed: '0' }

it.each([
  ['coins', [dot], { balanceParsed: '1' }],
  ['staked ones', [dot], { balanceParsed: '0', totalBalanceParsed: '1' }],
  ['an unknown amount', [dot], {}],
  ['none, beside those of the Asset Hub', [dot, assetHub], nothing],
  ['none of the Asset Hub', [assetHub], nothing],
])('is silent with %s', (_, networks, value) => {
  open({ networks, value })
  expect(screen.queryByText(/have moved/)).toBeNull()
})

it('leads from a 0 to the Asset Hub, once its node is named', async () => {
  const answer = vi.spyOn(backgroundApiProxy, 'callBackground').mockResolvedValue(false)
  open({ networks: [dot], value: nothing })
  const press = () => fireEvent.click(screen.getByRole('button', { name: assetHub.name }))
  press()
  await waitFor(() => expect(showCustomRpcForm).toHaveBeenCalledOnce())
  const [{ networks, onSaved }] = vi.mocked(showCustomRpcForm).mock.calls[0] ?? [{ networks: [] }]
  // The form has been opened for the Asset Hub, and nothing has been switched yet.
  expect([networks, stubs.updateSelectedAccountNetwork.mock.calls]).toEqual([[assetHub], []])
  onSaved?.()
  answer.mockResolvedValue(true)
  press()
  const choice = [{ num: 0, networkId: assetHub.id }]
  // One switch comes from `onSaved`, the other from the second press, which finds the network
  // present and skips the form.
  await waitFor(() => expect(stubs.updateSelectedAccountNetwork.mock.calls).toEqual([choice, choice]))
})
