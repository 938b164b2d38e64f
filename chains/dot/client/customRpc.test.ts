import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createVaultBackground } from '../../testing/testVault'
import { genesisHashes } from '../core/genesisHashes'
import { Vault } from '../Vault'

// Each call of ask puts a spy on the shared platform object, which would otherwise outlast the
// test.
afterEach(() => void vi.restoreAllMocks())

const { dot, joystream } = presetNetworksMap

it('takes a first node also for a network whose first block it doesn’t know, unless it is another’s', async () => {
  const ask = ({ id: networkId }: { id: string }, firstBlock = `0x${'12'.repeat(32)}`) => {
    vi.spyOn(platform.requests, 'send').mockImplementation(async ({ url, body }) => {
      // The request's text decides the answer: the first block's hash if that is asked for, else a
      // header with number 0x9, which is the 9 expected below.
      const isOfBlock = String(body).includes('chain_getBlockHash')
      const text = JSON.stringify({
        jsonrpc: '2.0',
        id: 0,
        result: isOfBlock ? firstBlock : { number: '0x9' },
      })
      return { url, status: 200, headers: {}, body: new TextEncoder().encode(text) }
    })
    const vault = new Vault({ networkId, accountId: '', backgroundApi: createVaultBackground() })
    return vault.getCustomRpcEndpointStatus({ rpcUrl: 'https://node.example', validateChainId: true })
  }
  expect(await ask(joystream)).toMatchObject({ bestBlockNumber: 9 })
  expect(await ask(dot, genesisHashes[dot.id])).toMatchObject({ bestBlockNumber: 9 })
  // A known hash is refused under another network's name, and a known network refuses a strange
  // hash.
  await expect(ask(joystream, genesisHashes[dot.id])).rejects.toThrow('Invalid chainId')
  await expect(ask(dot)).rejects.toThrow('Invalid chainId')
})
