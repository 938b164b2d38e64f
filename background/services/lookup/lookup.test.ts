/*
 * Asks the lookup, gas and token services what a send needs to know, over one test chain that both
 * tests share and a set that each makes for itself. Server calls pass through `chain.carry`, which
 * the second test replaces to choose the answer to a name.
 */
import { Wallet } from 'ethers'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { createSendTestSet, networkId, startSendTestChain } from '../../testing/createSendTestSet'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

const { eth } = presetNetworksMap
let chain: Awaited<ReturnType<typeof startSendTestChain>>

beforeAll(async () => {
  chain = await startSendTestChain()
})
afterAll(() => chain.stop())

it('answers what a send asks before it begins', async () => {
  const { backgroundApi, account, address } = await createSendTestSet(chain)
  const { serviceCustomToken, serviceExplorer, serviceGas, serviceNetwork, serviceValidator } = backgroundApi
  const validate = (text: string) => serviceValidator.validateAddress({ networkId, address: text })
  // Mixed case counts as a checksum, and these capitals don't fit it. The all-lowercase form below
  // carries no checksum and passes.
  const wrongChecksum = '0xf39fd6e51aad88f6f4ce6ab8827279cffFb92266'
  expect([await validate(address), await validate(address.toLowerCase())]).toEqual(['valid', 'valid'])
  expect([await validate(wrongChecksum), await validate('me.eth')]).toEqual(['invalid', 'invalid'])
  // No such network exists, so the local check throws, and validateAddress turns that into
  // "unknown" instead of calling the address invalid.
  expect(await serviceValidator.validateAddress({ networkId: 'nosuch--1', address })).toBe('unknown')
  const reply = await serviceValidator.serverValidateAddress({ networkId, address })
  expect(reply.data.data.isValid).toBe(true)
  // Two networks are asked about, and the reply lists just the one where the address is valid.
  const query = { networkIdList: [networkId, eth.id], accountAddress: address }
  expect(await serviceValidator.serverBatchValidateAddress(query)).toEqual({
    isValid: true,
    networkIds: [networkId],
  })

  // An empty transaction asks for the prices alone.
  const request = await serviceGas.buildEstimateFeeParams({ ...account, encodedTx: {} })
  const estimate = await serviceGas.estimateFee({ ...account, ...request, accountAddress: address })
  expect(estimate.common).toMatchObject({ feeSymbol: 'Gwei', feeDecimals: 9 })
  expect(estimate.gasEIP1559).toHaveLength(3)

  const search = { networkId, contractAddress: ' 0x0000000000000000000000000000000000000001 ' }
  expect(await serviceCustomToken.searchTokenByContractAddress(search)).toEqual([])
  const native = { networkId, contractAddress: '', isNative: true }
  expect(await serviceCustomToken.searchTokenByContractAddress(native)).toMatchObject([
    { info: { address: '', symbol: 'ETH' } },
  ])

  const build = (id: string) =>
    serviceExplorer.buildExplorerUrl({ networkId: id, type: 'transaction', param: '0x1' })
  const { trx, ton } = presetNetworksMap
  // Ethereum's explorer has no row of its own and gets the usual "tx", the next two have theirs,
  // and the test network has no explorer at all.
  expect(await Promise.all([eth.id, trx.id, ton.id, networkId].map(build))).toEqual([
    'https://etherscan.io/tx/0x1',
    'https://tronscan.org/#/transaction/0x1',
    'https://tonviewer.com/transaction/0x1',
    '',
  ])
  // Stands for a user's own explorer: the host is in no row, and the slash at the end must not be
  // doubled.
  vi.spyOn(serviceNetwork, 'getNetwork').mockResolvedValue({ ...eth, explorerURL: 'http://localhost:4000/' })
  expect(await build(networkId)).toBe('http://localhost:4000/tx/0x1')
})

it('offers all addresses behind a name, and tells a server without names from one without an answer', async () => {
  const { backgroundApi, account } = await createSendTestSet(chain)
  const names = [1, 2, 3].map(() => ({ value: Wallet.createRandom().address }))
  // Only the name lookup gets the made-up answer; other calls go through to the server. The HTTP
  // status stays 200, so a failure shows in the envelope's code alone.
  const answerNames = (envelope: object) =>
    chain.carry.mockImplementation(async ({ call, answer }) =>
      call.startsWith('resolve-name')
        ? { url: '', status: 200, headers: {}, body: new TextEncoder().encode(JSON.stringify(envelope)) }
        : answer(),
    )
  const query = () =>
    backgroundApi.serviceAccountProfile.queryAddress({
      ...account,
      address: 'me.eth',
      enableNameSolve: true,
    })
  answerNames({ code: 0, data: { names } })
  expect(await query()).toMatchObject({
    validStatus: 'valid',
    resolveAddress: names[0]?.value,
    resolveOptions: names.map(({ value }) => value),
  })
  // Any code but 501 makes resolveName return undefined, which leaves the status open. With 501 it
  // reports that names are not offered, and the query can say so as a problem.
  answerNames({ code: 500, message: 'Broken' })
  expect(await query()).toEqual({ input: 'me.eth', validStatus: 'unknown' })
  answerNames({ code: 501, message: 'Names are not available' })
  const problem: unknown = expect.stringContaining('can’t be looked up')
  expect(await query()).toEqual({ input: 'me.eth', validStatus: 'invalid', problem })
})
