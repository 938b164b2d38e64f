import type { EthereumEvent } from '@bridge/ethereumEvents'
import { expect, it } from 'vitest'
import { createEthereumProvider } from './createEthereumProvider'

it('tells a site what changed, and nothing else', async () => {
  const answers: Record<string, unknown> = { eth_accounts: ['0xa'], eth_chainId: '0x1', silent: undefined }
  // Replaced as soon as the provider is made, when it hands its listener to `onEvent`.
  let tell = (_event: EthereumEvent) => {}
  const provider = createEthereumProvider({
    ask: async ({ method }) => {
      if (method === 'fail') throw new Error('Broken')
      return answers[method]
    },
    onEvent: (listener) => (tell = listener),
  })
  const heard: unknown[] = []
  // Has a name because `removeListener` below needs the very same function.
  const addAccounts = (accounts: string[]) => heard.push(accounts)
  provider.on('accountsChanged', addAccounts)
  provider.on('connect', (value) => heard.push(value))
  provider.on('chainChanged', (value) => heard.push(value))
  const tellAccounts = (accounts: string[]) =>
    tell({ method: 'wallet_events_accountChanged', params: { accounts } })
  const tellChain = (chainId: string) =>
    tell({ method: 'metamask_chainChanged', params: { chainId, networkVersion: '' } })

  // Comes before the lookup begun by `on` has its answer. The empty list becomes the known state,
  // and the later ['0xa'] from that lookup is dropped.
  tellAccounts([])
  expect(await provider.request({ method: 'silent' })).toBe(null)
  // Who listens for changes has to hear of the first one, also where the wallet says nothing before.
  expect(heard.splice(0)).toEqual([{ chainId: '0x1' }])
  // The site may have read them before the wallet's first word.
  await provider.request({ method: 'eth_accounts' })
  // The chain is already known as 0x1 from the lookup, so this answer fires nothing.
  await provider.request({ method: 'eth_chainId' })
  tellAccounts(['0xa'])
  tellChain('0x1')
  expect(heard.splice(0)).toEqual([['0xa']])
  tellAccounts([])
  tellChain('0x2')
  expect(heard.splice(0)).toEqual([[], '0x2'])
  provider.removeListener('accountsChanged', addAccounts)
  tellAccounts(['0xb'])
  expect(heard).toEqual([])
  await expect(provider.request({ method: 'fail' })).rejects.toMatchObject({
    code: -32603,
    message: 'Broken',
  })
  await expect(provider.request({ method: '' })).rejects.toMatchObject({ code: -32600 })
})
