import { expect, it } from 'vitest'
import { writeNetworksAndTokens, writeRpcUrls } from './writeNetworkConfig'

const network = {
  id: 'evm--777',
  name: 'My chain',
  rpcURL: 'https://node.example',
  symbol: 'MY',
  explorerURL: 'https://explorer.example',
  impl: 'evm',
  enabled: true,
  feeSymbol: 'GWEI',
  decimals: 18,
  feeDecimals: 9,
  balance2FeeDecimals: 9,
  position: 1,
}

it('writes networks with their tokens, and each line has an end', () => {
  const bare = { ...network, id: 'evm--5', name: 'Bare', explorerURL: '' }
  const tokens = [{ address: '0xa1' }, { address: '' }, { address: '0xB2' }]
  expect(
    writeNetworksAndTokens([
      { network, tokens },
      { network: bare, tokens: [] },
    ]),
  ).toBe(
    'Network: My chain\r\nRPC URL: https://node.example\r\nChain ID: 777\r\nSymbol: MY\r\n' +
      'Blockchain Explore URL: https://explorer.example\r\nToken contract: 0xa1\r\nToken contract: 0xB2\r\n' +
      '\r\n--\r\nNetwork: Bare\r\nRPC URL: https://node.example\r\nChain ID: 5\r\nSymbol: MY\r\n',
  )
})

it('writes RPC addresses without an end of the last line', () => {
  expect(
    writeRpcUrls([
      { networkId: 'evm--1', networkName: 'One', rpcUrls: ['https://a.example', 'https://b.example'] },
      { networkId: 'evm--2', networkName: 'evm--2', rpcUrls: [] },
      { networkId: 'evm--3', networkName: 'Three', rpcUrls: ['https://c.example'] },
    ]),
  ).toBe(
    'One\r\nhttps://a.example\r\nhttps://b.example\r\n--\r\nevm--2\r\n\r\n--\r\nThree\r\nhttps://c.example',
  )
})
