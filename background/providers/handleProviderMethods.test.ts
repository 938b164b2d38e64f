/*
 * Checks what a site hears when handleProviderMethods fails or refuses: a network error loses its
 * text, which holds the node's address, and an overlong method name is answered as an unknown
 * method.
 */
import { expect, it, vi } from 'vitest'
import { RequestError } from '@platform/ports/requests'
import { createTestBackground } from '../testing/createTestBackground'

it('tells no site where the user’s node is', async () => {
  const { backgroundApi } = createTestBackground()
  const message = 'connect ECONNREFUSED 192.168.0.7:8545'
  vi.spyOn(backgroundApi.serviceDApp, 'dAppGetConnectedAccountsInfo').mockRejectedValue(
    new RequestError({ kind: 'network', message }),
  )
  const request = { scope: 'sui', origin: 'https://shop.example', data: { method: 'getAccounts' } }
  const asked = backgroundApi.handleProviderMethods(request)
  await expect(asked).rejects.toMatchObject({ code: -32603, message: 'The network can’t be reached' })
})

it('refuses a method whose name is a long text', async () => {
  const { backgroundApi } = createTestBackground()
  // 8 characters repeated 75,000 times make 600,000, where the limit is 100.
  const data = { method: 'https://'.repeat(75_000) }
  const asked = backgroundApi.handleProviderMethods({ scope: 'sui', origin: 'https://shop.example', data })
  await expect(asked).rejects.toMatchObject({ code: -32601 })
})
