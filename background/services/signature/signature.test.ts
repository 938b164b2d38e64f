/*
 * Runs the signature service against a test background and checks what its reads give back after
 * its writes. Each test creates its own background, so records of one test don't show up in
 * another. Clocks and spies are shared by the whole process, and are put back after each test.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

const { eth, bsc, zodoradaz: allNetworks } = presetNetworksMap

afterEach(() => {
  // Done here and not at the end of a test, so that a failing test can't leave its fake clock to
  // the next one.
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it('finds records by network and by any part of the address, newest first', async () => {
  const { serviceSignature } = createTestBackground().backgroundApi
  const record = { title: 'site', message: '', contentType: 'text' as const }
  // Only Date is faked. Real timers keep running, so asynchronous work in the database isn't
  // stalled.
  vi.useFakeTimers({ toFake: ['Date'] })
  for (const [second, [networkId, address]] of [
    [eth.id, '0xAAbb'],
    [bsc.id, '0xaabb'],
    [eth.id, '0xccdd'],
    ['evm--removed', '0xAA'],
  ].entries()) {
    // Every record gets a second of its own, from 0 to 3, which makes "newest first" unambiguous.
    vi.setSystemTime(second * 1000)
    await serviceSignature.addSignedMessage({ ...record, networkId: networkId ?? '', address: address ?? '' })
  }
  const find = async (query?: Parameters<typeof serviceSignature.getSignedMessages>[0]) =>
    (await serviceSignature.getSignedMessages(query)).map(({ id }) => id)
  expect(await find()).toEqual(['4', '3', '2', '1'])
  // The id for all networks counts as no filter, so paging applies: '4' is skipped and the next
  // two are taken.
  expect(await find({ networkId: allNetworks.id, limit: 2, offset: 1 })).toEqual(['3', '2'])
  // With a filter the limit is left aside: both '0xAAbb' and '0xaabb' match, and both come back
  // despite a limit of 1.
  expect(await find({ address: 'AaB', limit: 1, offset: 0 })).toEqual(['2', '1'])
  expect(await find({ networkId: eth.id, address: 'aa' })).toEqual(['1'])
  const [ofRemovedNetwork, known] = await serviceSignature.getSignedMessages()
  // The newest record names a network that isn't known. It is still listed, just without a
  // network.
  expect([ofRemovedNetwork?.network, known?.network?.id]).toEqual([undefined, eth.id])
})

it('records what a dapp had signed', async () => {
  const { serviceAccount, serviceSignature } = createTestBackground().backgroundApi
  // The account id 'a' is made up, so the address lookup is replaced.
  vi.spyOn(serviceAccount, 'getAccountAddressForApi').mockResolvedValue('0xaa')
  const sourceInfo = {
    id: 1,
    origin: 'https://swap.example',
    hostname: 'swap.example',
    scope: 'ethereum',
    data: { method: 'personal_sign' },
    isWalletConnectRequest: false,
  }
  const sign = (message: string, source?: typeof sourceInfo) =>
    serviceSignature.addSignMessageFromDapp({
      accountId: 'a',
      networkId: eth.id,
      message,
      sourceInfo: source,
    })
  for (const message of ['123', '{}', '[]', 'Hello']) await sign(message, sourceInfo)
  // Without a source the title falls back to the wallet's name. The message is valid JSON but a
  // mere string, hence 'text' below.
  await sign('"text"')
  const records = await serviceSignature.getSignedMessages()
  // Reversing brings the records back into the order of signing.
  expect(records.map(({ title, contentType }) => [title, contentType]).toReversed()).toEqual([
    ['swap.example', 'text'],
    ['swap.example', 'json'],
    ['swap.example', 'json'],
    ['swap.example', 'text'],
    ['Kelvra Wallet', 'text'],
  ])
  await serviceSignature.deleteAllSignatureRecords()
  expect(await serviceSignature.getSignedMessages()).toEqual([])
})

it('records the last state of a connection that changes at once', async () => {
  const { serviceSignature } = createTestBackground().backgroundApi
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const connect = (address: string) =>
    serviceSignature.addConnectedSite({
      url: 'https://swap.example',
      items: [eth, bsc].map(({ id: networkId }) => ({ networkId, address })),
    })
  connect('0xaa')
  // One millisecond short of the quiet time, so the first write is still waiting when the second
  // call cancels it.
  await vi.advanceTimersByTimeAsync(499)
  connect('0xbb')
  await vi.advanceTimersByTimeAsync(500)
  vi.useRealTimers()
  // The timer starts the write without awaiting it, so the test has to poll until the record is
  // there.
  await vi.waitFor(
    async () =>
      expect(await serviceSignature.getConnectedSites({ networkId: bsc.id, address: 'BB' })).toMatchObject([
        { url: 'https://swap.example', networkIds: [eth.id, bsc.id], addresses: ['0xbb', '0xbb'] },
      ]),
    10_000,
  )
  // A single record shows that the state with '0xaa' was not written.
  expect(await serviceSignature.getConnectedSites()).toHaveLength(1)
})
