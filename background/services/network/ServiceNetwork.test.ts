/*
 * Runs the network service on a test background and checks lookups, wallet filters, derive types
 * and the detection of networks from typed input. createService replaces the server's list with an
 * empty one, so expectations can name preset networks directly. Detection is tested twice:
 * detectNetworks directly with a hand-made validator, and through the service, where the calls to
 * the server are recorded. Changes to filter or sort rules in the service show up here as changed
 * lists or changed order.
 */
import { describe, expect, it, vi } from 'vitest'
import {
  dangerAggregateTokenNetworkRepresent as aggregate,
  presetNetworksMap,
} from '@shared/networks/presetNetworks'
import { answerServerCalls } from '../../testing/answerServerCalls'
import { createTestBackground } from '../../testing/createTestBackground'
import { detectNetworks } from './detection/detectNetworks'
import { putMainNetworksFirst } from './detection/putMainNetworksFirst'

const { zodoradaz, eth, bsc, btc, kaspa, neon3, alph, dnx, scdo, sol, localtest } = presetNetworksMap

/** Whose server has nothing to add. */
const createService = () => {
  const { backgroundApi } = createTestBackground()
  // Unstubbed, getServerNetworks reads the stored list and starts a fetch when that list is old,
  // so a test could depend on a server's answer.
  vi.spyOn(backgroundApi.serviceCustomRpc, 'getServerNetworks').mockResolvedValue([])
  return backgroundApi.serviceNetwork
}

describe('networks', () => {
  it('are found by id, by code, and by an id without its end', async () => {
    const service = createService()
    // toBe compares identity: the service must hand out the preset object itself, not a copy.
    expect(await service.getNetwork({ networkId: btc.id })).toBe(btc)
    expect(await service.getNetwork({ code: 'eth' })).toBe(eth)
    expect(await service.getNetwork({ networkId: 'evm', code: 'evm' })).toBe(eth)
    expect(await service.getNetwork({ networkId: 'aggregate--0' })).toHaveProperty('impl', 'aggregate')
    // The pattern is anchored at both ends, so the blank after the id is part of the expected
    // message. getNetworkSafe turns the same miss into undefined.
    await expect(service.getNetwork({ networkId: 'evm--0' })).rejects.toThrow(
      /^getNetwork ERROR: Network not found: evm--0 $/,
    )
    expect(await service.getNetworkSafe({ networkId: 'evm--0' })).toBeUndefined()
  })

  it('that the wallet can not work with are in no list', async () => {
    const service = createService()
    expect(await service.containsNetwork({ networkId: aggregate.id })).toBe(false)
    // Asked for aggregate, bsc, eth, the service answers eth, bsc. The order of the ids asked for
    // is lost, so callers who need it must sort again.
    expect((await service.getNetworksByIds({ networkIds: [aggregate.id, bsc.id, eth.id] })).networks).toEqual(
      [eth, bsc],
    )
    // An empty query names neither wallet nor networks, so every real network is a candidate.
    const { networkIdsCompatible } = await service.getNetworkIdsCompatibleWithWalletId({})
    expect(networkIdsCompatible).not.toContain(aggregate.id)
    expect(networkIdsCompatible).not.toContain(zodoradaz.id)
  })

  it('are pinned in the order of the user, without the one that stands for all', async () => {
    const service = createService()
    const { networkSelector } = service.backgroundApi.simpleDb
    // The middle pin must drop out without disturbing its neighbours: positions 0 and 2 remain,
    // which gives bsc, eth.
    await networkSelector.setPinnedNetworkIds({ networkIds: [bsc.id, zodoradaz.id, eth.id] })
    expect(await service.getNetworkSelectorPinnedNetworks()).toEqual([bsc, eth])
    const groups = await service.getChainSelectorNetworksCompatibleWithAccountId({ walletId: 'hd-1' })
    expect(groups).toMatchObject({
      frequentlyUsedItems: [bsc, eth],
      testnetItems: expect.arrayContaining([localtest]),
    })
    // Hardware wallets alone have accounts there.
    expect(new Set(groups.unavailableItems)).toEqual(new Set([neon3, alph, dnx, scdo]))
  })

  it('for own tokens are all that have any, the main ones first', async () => {
    const networks = await createService().getCustomTokenEnabledNetworks({ currentNetworkId: zodoradaz.id })
    // Only ids are compared. The current network stands for all, which is the case in which
    // testnets move behind the others, so localtest has to come after sol.
    const ids = networks.map(({ id }) => id)
    expect(ids).not.toContain(zodoradaz.id)
    expect(ids.indexOf(localtest.id)).toBeGreaterThan(ids.indexOf(sol.id))
  })
})

describe('derive types', () => {
  const template = "m/44'/111111'/0'/0/{index}"
  const accountId = "hd-1--m/44'/111111'/0'/0/0"

  // The first two rows share one template, and only the ending of the account id tells them apart.
  // The last two have a template that the network doesn't know: they still get the type "default",
  // but no deriveInfo.
  it.each([
    [{ accountId, template }, 'default'],
    [{ accountId: `${accountId}--KASPA_ORG`, template }, 'kaspaOfficial'],
    [{ accountId, template: '' }, 'default'],
    [{ accountId, template: 'm/1' }, 'default'],
  ])('are told by template and account id: %j', async (account, deriveType) => {
    const answer = await createService().getDeriveTypeByTemplate({ ...account, networkId: kaspa.id })
    expect(answer.deriveType).toBe(deriveType)
    expect(Boolean(answer.deriveInfo)).toBe(account.template === template)
  })

  it('are told by the path that a template shares', async () => {
    const service = createService()
    const find = (path: string) => service.getDeriveTemplateByPath({ networkId: btc.id, path })
    // The 7 stands where the template has {index}, so the path leads back to the m/84' template. A
    // path that fits none falls back to the m/44' one.
    expect(await find("m/84'/0'/7'/0/0")).toBe("m/84'/0'/{index}'/0/0")
    expect(await find('nonsense')).toBe("m/44'/0'/{index}'/0/0")
  })

  it('are remembered when the network has them', async () => {
    const service = createService()
    const networkId = btc.id
    await service.saveGlobalDeriveTypeForNetwork({ networkId, deriveType: 'BIP84' })
    // BIP1 is no derive type of this network, so this save must leave BIP84 in place.
    await service.saveGlobalDeriveTypeForNetwork({ networkId, deriveType: 'BIP1' })
    expect(await service.getGlobalDeriveTypeOfNetwork({ networkId })).toBe('BIP84')
    expect(await service.getGlobalDeriveTypeOfNetwork({ networkId: eth.id })).toBeUndefined()
  })
})

it('finds the networks of an input, whatever some of them make of it', async () => {
  const groups = await detectNetworks({
    networks: [bsc, btc, eth, kaspa],
    // One validator covers three outcomes: btc throws, kaspa is refused, bsc and eth fit. The
    // error must cost only btc its place, not end the search.
    checkIsValid: async ({ networkId }) => {
      if (networkId === btc.id) throw new Error('Unreadable')
      return networkId !== kaspa.id
    },
  })
  const idsOf = (group = groups[0]) => group?.networks.map(({ networkId }) => networkId)
  expect(groups).toHaveLength(1)
  // Detection keeps the order of the input, bsc before eth. Only putMainNetworksFirst moves eth to
  // the front.
  expect(idsOf()).toEqual([bsc.id, eth.id])
  expect(idsOf(groups.map(putMainNetworksFirst)[0])).toEqual([eth.id, bsc.id])
  // A blank key is trimmed to nothing and gets an empty answer, not an error.
  expect(await createService().detectNetworksByPrivateKey({ privateKey: ' ' })).toEqual({
    detectedNetworks: [],
  })
})

it('asks the server of an address that only it can read, and never of a phrase or a key', async () => {
  const service = createService()
  const validateAddress = vi.fn(() => ({ isValid: true }))
  answerServerCalls(service.backgroundApi, { validateAddress })
  const address = `1S01${'5e'.repeat(19)}`
  // Four inputs: an address of 42 characters, a phrase of twelve words, and 64 hex digits without
  // and with 0x.
  for (const typed of [address, `${'test '.repeat(11)}junk`, '5e'.repeat(32), `0x${'5e'.repeat(32)}`]) {
    await service.detectNetworksByAddress({ address: typed })
  }
  // Comparing the whole list of calls proves both halves: one question for the address, about one
  // network, and none for the other three inputs.
  expect(validateAddress.mock.calls).toEqual([[{ networkId: scdo.id, accountAddress: address }]])
})
