/*
 * Renders the network choice with one key that fits two networks, and picks them one after the
 * other. Calls to the background go through a spy that notes network and address type of each
 * import and lets the rest pass. Confirm is pressed at once after each choice, when a type left
 * from the network before could slip in.
 */
import { act, fireEvent, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { renderPage } from '@kit/testing/renderPage'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { readFields } from '@shared/helpers/readFields'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { pageSecrets, type SelectPrivateKeyNetworkParams } from '@shared/routes'
import { SelectPrivateKeyNetworkView } from './SelectPrivateKeyNetworkView'

vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

const { bch, btc } = presetNetworksMap
const key =
  'xprv9s21ZrQH143K3QTDL4LXw2F7HEK3wJUD2nW2nRk4stbPy6cq3jPPqjiChkVvvNKmPGJxWUtg6LnF5kejMRNNU3TGtRBeJgk33yuGBxrMPHi'
/**
 * Taken before the spy is set: a later lookup would find the mock, which would then call itself.
 */
const ask = backgroundApiProxy.callBackground.bind(backgroundApiProxy)

test('a key is never imported with the address type of the network that was chosen before', async () => {
  const imported: string[] = []
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, ...args) => {
    if (name !== 'serviceAccount.addImportedAccount') return ask(name, ...args)
    const { networkId, deriveType } = readFields(args[0])
    imported.push([networkId, deriveType].join(' '))
    // Ends the import after it was noted, so the page stays and the next network can be chosen.
    throw new Error('Enough for this test')
  })
  const input = await backgroundApiProxy.servicePassword.encodeSensitiveText({ text: key })
  const params: SelectPrivateKeyNetworkParams = {
    importType: 'privateKey',
    inputHandle: pageSecrets.keep(input),
    detectedNetworks: [bch, btc].map(({ impl, id: networkId, name }) => ({
      impl,
      networks: [{ networkId, name }],
    })),
  }
  const Page = () => (
    <HomeAccountSelectorProviderMirror>
      <SelectPrivateKeyNetworkView params={params} />
    </HomeAccountSelectorProviderMirror>
  )
  renderPage(Page)
  const confirm = () => fireEvent.click(screen.getByRole('button', { name: 'Confirm' }))
  // A type carried over from the first network would show up as the second ID with `default`.
  const expected = [`${bch.id} default`, `${btc.id} BIP86`]
  for (const [at, { name }] of [bch, btc].entries()) {
    fireEvent.click(await screen.findByText(name))
    // At once, before the network's own types are there.
    confirm()
    // Pressed again and again, since a press does nothing until the types have loaded.
    await vi.waitFor(async () => {
      await act(async () => confirm())
      expect(imported).toContain(expected[at])
    }, 10_000)
  }
  // Sets, because repeated presses may note a pair twice; a wrong pair would still make them
  // differ.
  expect(new Set(imported)).toEqual(new Set(expected))
})
