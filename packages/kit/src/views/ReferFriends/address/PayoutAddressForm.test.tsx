/*
 * Renders the form with a saved address and a save function that answers false, then submits a
 * different address and after it the saved one. Name lookups are answered by a mock, so that any
 * text counts as a valid address.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page } from '@components/index'
import { renderPage } from '@kit/testing/renderPage'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { PayoutAddressForm } from './PayoutAddressForm'

/**
 * Bound before the spy takes the method's place, so that the mock can pass other calls on without
 * calling itself.
 */
const ask = backgroundApiProxy.callBackground.bind(backgroundApiProxy)
const networkId = presetNetworksMap.cosmoshub.id
const saved = { networkId, address: 'cosmos1former' }
/**
 * Hoisted, since `vi.mock` is moved above the imports and its factory needs this function.
 */
const savePayoutAddress = vi.hoisted(() => vi.fn(async () => false))
vi.mock('./useSavePayoutAddress', () => ({ useSavePayoutAddress: () => savePayoutAddress }))

const EditPage = () => (
  <Page>
    <PayoutAddressForm saved={saved} networkIds={[networkId]} />
  </Page>
)

test('after a change whose answer got lost, the former address can be saved again', async () => {
  vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) => {
    if (key === 'serviceAccountProfile.canSolveNames') return true
    if (key !== 'serviceAccountProfile.queryAddress') return ask(key, ...args)
    const { address: input } = Object(args[0])
    return { input, validStatus: 'valid', resolveAddress: input }
  })
  renderPage(EditPage)
  const save = async (address: string) => {
    fireEvent.change(await screen.findByRole('textbox'), { target: { value: address } })
    const button = screen.getByRole('button', { name: 'Save' })
    await waitFor(() => expect(button.getAttribute('aria-disabled')).not.toBe('true'))
    fireEvent.click(button)
    await waitFor(() => expect(savePayoutAddress).toHaveBeenLastCalledWith({ networkId, address }))
  }
  await save('cosmos1mistaken')
  // Equal to `saved`: if the form still took it for saved, the button would stay disabled and the
  // wait in `save` would time out.
  await save(saved.address)
})
