import { expect, it } from 'vitest'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { getEndpointsMapByDevSettings } from '@shared/endpoints/endpoints'
import { putEndpoint, readOrigin } from './apiEndpoints'

it.each([
  ['https://api.example', 'https://api.example'],
  [' https://api.example:8443/ ', 'https://api.example:8443'],
  ['http://localhost:3000', 'http://localhost:3000'],
  ['http://127.0.0.1:3000/', 'http://127.0.0.1:3000'],
  ['http://api.example', undefined],
  ['https://api.example/wallet', undefined],
  ['https://me:secret@api.example', undefined],
  ['javascript:alert(1)', undefined],
  ['api.example', undefined],
])('reads %s as %s', (text, origin) => expect(readOrigin(text)).toBe(origin))

it('uses one server of a module, and none outside of developer mode', () => {
  const { Swap, Wallet } = EServiceEndpointEnum
  const create = (id: string, serviceModule: EServiceEndpointEnum) => ({
    id,
    name: id,
    serviceModule,
    api: `https://${id}.example`,
    enabled: true,
  })
  const first = putEndpoint(undefined, create('a', Swap))
  const apiEndpoints = putEndpoint(putEndpoint(first, create('b', Wallet)), create('c', Swap))
  expect(apiEndpoints.map(({ id, enabled }) => [id, enabled])).toEqual([
    ['a', false],
    ['b', true],
    ['c', true],
  ])

  const usual = getEndpointsMapByDevSettings({ enabled: false, settings: { apiEndpoints } })
  expect(usual.swap).not.toContain('c.example')
  expect(getEndpointsMapByDevSettings({ enabled: true, settings: { apiEndpoints } })).toEqual({
    ...usual,
    swap: 'https://c.example',
    wallet: 'https://b.example',
  })
})
