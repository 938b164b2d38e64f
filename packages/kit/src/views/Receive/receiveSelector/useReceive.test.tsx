import { act, fireEvent, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { RootModalNavigator } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeTokenListProviderMirror } from '@kit/states/jotai/contexts/tokenList'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { EModalReceiveRoutes, EModalRoutes, ERootRoutes, type ModalReceiveParamList } from '@shared/routes'
import ReceiveToken from '../pages/ReceiveToken'
import { useReceive } from './useReceive'
import { renderPages } from '@kit/testing/renderPage'

// The active network is the one for all networks, so the hook takes the path over the token list
// instead of opening an address directly.
vi.mock('@kit/states/jotai/contexts/accountSelector', async (load) => ({
  ...(await load<object>()),
  useActiveAccount: () => ({
    activeAccount: {
      wallet: { id: 'hd-1' },
      account: { id: 'mine' },
      indexedAccount: { id: 'hd-1--0' },
      network: { isAllNetworks: true },
    },
  }),
}))

const { apt: aptos, sui } = presetNetworksMap
/**
 * Bound before the spy takes the method's place, so that calls which the test doesn't fake can
 * still reach the real one.
 */
const ask = backgroundApiProxy.callBackground.bind(backgroundApiProxy)

function Home() {
  const { pushModal } = useAppNavigation()
  const open = () =>
    pushModal(EModalRoutes.ReceiveModal, { screen: EModalReceiveRoutes.ReceiveSelector, params: undefined })
  return <button onClick={open}>Open</button>
}
const Selector = () => <button onClick={useReceive()}>Receive</button>
/**
 * useReceive needs the token list's actions, hence the provider around the button.
 */
const SelectorPage = () => (
  <HomeTokenListProviderMirror>
    <Selector />
  </HomeTokenListProviderMirror>
)
function SelectToken() {
  const { params } = useAppRoute<ModalReceiveParamList, EModalReceiveRoutes.ReceiveSelectToken>()
  return [aptos, sui].map(({ id, name }) => {
    // The token has no accountId, as for an asset that isn't held yet, so the hook reports that an
    // address is being created.
    const token = { $key: id, networkId: id, address: '', symbol: name, name, logoURI: '', isNative: true }
    return (
      <button key={id} onClick={() => void params.onSelectUnheld?.(token)}>
        {name}
      </button>
    )
  })
}
const modals = [
  {
    name: EModalRoutes.ReceiveModal,
    children: [
      { name: EModalReceiveRoutes.ReceiveSelector, component: SelectorPage },
      { name: EModalReceiveRoutes.ReceiveSelectToken, component: SelectToken },
      { name: EModalReceiveRoutes.ReceiveToken, component: ReceiveToken },
    ],
  },
]
const Modals = () => <RootModalNavigator config={modals} />
const pages = [
  { name: ERootRoutes.Main, component: Home, initialRoute: true },
  { name: ERootRoutes.Modal, component: Modals, type: 'modal' as const },
]

test('an address that took longer to make opens no more once another asset was chosen', async () => {
  // Holds the function that releases each pending request, keyed by network id.
  const answers = new Map<string, () => void>()
  vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) => {
    // Other background calls go through as usual, so only the creation of addresses is under the
    // test's control.
    if (key !== 'serviceAccount.createAddressIfNotExists') return ask(key, ...args)
    const { networkId } = Object(args[0])
    await new Promise<void>((answer) => answers.set(networkId, answer))
    return { id: `hd-1--${networkId}`, address: `my address on ${networkId}`, addressDetail: {} }
  })
  renderPages(pages)
  // The last two clicks choose Aptos and then Sui. Both requests are left hanging, and Sui is now
  // the newest choice in the hook.
  for (const name of ['Open', 'Receive', aptos.name, sui.name]) {
    const button = await screen.findByText(name)
    await act(async () => fireEvent.click(button))
  }
  // The later choice is answered first, and its page opens.
  await act(async () => answers.get(sui.id)?.())
  const address = await screen.findByText(`my address on ${sui.id}`)
  // The answer for Aptos finds that another token is the newest and must not open a page.
  await act(async () => answers.get(aptos.id)?.())
  // On both, addresses look the same: coins that are sent to the wrong one are lost.
  const page = address.closest('[data-page]')?.textContent
  // Looks at the whole page around the address, since the network's name stands apart from it: Sui
  // must be there and Aptos must not.
  expect([page?.includes(sui.name), page?.includes(aptos.name)]).toEqual([true, false])
})
