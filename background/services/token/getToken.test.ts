import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { TokenRecord } from '@shared/types/serverToken'

afterEach(() => void vi.restoreAllMocks())

it('knows a token from its store, then from elsewhere, and by the name that the user gave it', async () => {
  const { backgroundApi } = createTestBackground()
  const { serviceToken, simpleDb } = backgroundApi
  const networkId = presetNetworksMap.eth.id
  const info: TokenRecord = {
    networkId,
    address: '0xab',
    name: '',
    symbol: 'S',
    decimals: 6,
    logoURI: '',
    isNative: false,
    riskLevel: 0,
  }
  const detail = { info, price: '0', price24h: 0 }
  const ofAccount = vi.spyOn(serviceToken, 'fetchTokensDetails').mockRejectedValueOnce(new Error('offline'))
  ofAccount.mockResolvedValue([detail])
  const ofNobody = vi.spyOn(serviceToken, 'fetchTokenInfoOnly').mockResolvedValue(undefined)
  const custom = { ...info, $key: '', name: 'Mine', symbol: 'Other' }
  vi.spyOn(simpleDb.customTokens, 'getCustomTokens').mockResolvedValue([
    { ...custom, networkId: presetNetworksMap.bsc.id, name: 'Elsewhere' },
    { ...custom, address: '0xAB' },
  ])

  const query = { accountId: 'hd-1--account', networkId, tokenIdOnNetwork: '0xab' }
  expect(await serviceToken.getToken({ ...query, accountId: '' })).toBeNull()
  expect(ofNobody).toHaveBeenCalledWith({ networkId, tokenAddress: '0xab' })
  expect(ofAccount).not.toHaveBeenCalled()

  expect(await serviceToken.getToken(query)).toBeNull()
  const named = { ...info, name: 'Mine' }
  expect(await serviceToken.getToken(query)).toEqual(named)
  await vi.waitFor(async () => expect(await simpleDb.localTokens.getToken(query)).toEqual(named), 10_000)
  expect(await serviceToken.getToken({ ...query, tokenIdOnNetwork: '0xAB' })).toEqual(named)
  expect(ofAccount).toHaveBeenCalledTimes(2)
})

it.each([
  ['0xab', false],
  ['', true],
])('keeps to what was asked for, whatever a server answers: "%s"', async (address, isNative) => {
  const { serviceToken } = createTestBackground().backgroundApi
  const networkId = presetNetworksMap.eth.id
  const told = { networkId, name: 'A', symbol: 'A', decimals: 6, logoURI: '', riskLevel: 0 }
  const info = { ...told, address: address && '0xcd', isNative: !isNative }
  vi.spyOn(serviceToken, 'fetchTokensDetails').mockResolvedValue([{ info, price: '0', price24h: 0 }])
  const query = { accountId: 'hd-1--account', networkId, tokenIdOnNetwork: address }
  expect(await serviceToken.getToken(query)).toMatchObject({ address, isNative })
})
