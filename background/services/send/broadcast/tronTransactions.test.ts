import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { toHexAddress } from '@chains/tron/core/addresses'
import { writeEncodedTx } from '@chains/tron/core/encodedTx'
import { buildContract } from '@chains/tron/core/rawData'
import { platform } from '@platform/index'
import { RequestError } from '@platform/ports/requests'
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import { createTronTestSet, prepareTronPayment, usdt } from '../../../testing/createTronTestSet'
import type { TronTestSet } from '../../../testing/createTronTestSet'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
const friend = 'TJRabPrwbZy45sbavfcjinPJC18kjpRTv8'
const stranger = 'TXYZopYRdj2D9XRtbG411XZZ3kM5VkAeBf'

let app: TronTestSet
beforeEach(async () => {
  app = await createTronTestSet()
})
afterEach(() => void vi.restoreAllMocks())

type Prepared = Awaited<ReturnType<typeof prepareTronPayment>>
const send = (prepared: Prepared) => app.backgroundApi.serviceSend.batchSignAndSendTransaction(prepared)
const pay = (params: { amount?: string; uuid?: string } = {}) =>
  prepareTronPayment({ app, transfer: { to: friend, amount: params.amount ?? '1' }, uuid: params.uuid })
const look = () => app.backgroundApi.serviceHistory.fetchAccountHistory(app.account)
const readStates = async () => {
  const txs = await app.backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(app.account)
  return txs.map(({ decodedTx }) => decodedTx.status)
}
const listPaid = () =>
  [...app.server.txs.values()].map(({ raw_data }) => raw_data.contract?.[0]?.parameter.value)

it('pays coins and tokens, and the whole balance', async () => {
  expect(app.address).toBe('TUEZSdKsoDHQMeZwihtdoBiN46zxhGWYdH')
  await send(await pay({ amount: '1.5' }))
  await send(await prepareTronPayment({ app, transfer: { to: friend, amount: '2', tokenInfo: usdt } }))
  const rest = { to: friend, amount: '98.5' }
  await send(await prepareTronPayment({ app, transfer: rest, nativeAmountInfo: { maxSendAmount: '97.4' } }))
  const to_address = toHexAddress(friend)
  const data = `a9059cbb${to_address.slice(2).padStart(64, '0')}${(2_000_000).toString(16).padStart(64, '0')}`
  expect(listPaid()).toMatchObject([
    { to_address, amount: 1_500_000 },
    { contract_address: toHexAddress(usdt.address), data },
    { to_address, amount: 97_400_000 },
  ])
  await look()
  expect(await readStates()).toEqual([Confirmed, Confirmed, Confirmed])
})

it('pays twice what is wanted twice, also within one moment', async () => {
  vi.spyOn(Math, 'random').mockReturnValue(0)
  for (const _time of [1, 2]) await send(await pay())
  expect(listPaid()).toHaveLength(2)
})

it.each([true, false])('pays once when the answer is lost (arrived: %s)', async (isArriving) => {
  const { server } = app
  server.carry = (carry) => {
    if (isArriving) carry()
    throw new RequestError({ kind: 'network', message: 'The connection broke off' })
  }
  await send(await pay({ uuid: 'one' }))
  server.carry = (carry) => carry()
  await send(await pay({ uuid: 'one' }))
  await look()
  await look()
  expect([listPaid().length, await readStates()]).toEqual([1, [Confirmed]])
})

it('knows by a refusal of the user’s own node that it has the payment already', async () => {
  const taken: unknown[] = []
  const answer = (body: unknown): unknown => {
    if (Array.isArray(body)) return body.map((call) => ({ id: call.id, result: app.server.ask(call) }))
    taken.push(body)
    if (taken.length === 1) throw new RequestError({ kind: 'network', message: 'The connection broke off' })
    return { code: 'DUP_TRANSACTION_ERROR', message: '447570207472616e73616374696f6e2e' }
  }
  vi.spyOn(app.backgroundApi.serviceCustomRpc, 'getCustomRpcForNetwork').mockResolvedValue({
    networkId: app.account.networkId,
    rpc: 'https://node.example/',
    enabled: true,
    isCustomNetwork: false,
  })
  const requests = vi.spyOn(platform.requests, 'send').mockImplementation(async ({ url, body }) => {
    const text = JSON.stringify(answer(JSON.parse(String(body))))
    return { url, status: 200, headers: {}, body: new TextEncoder().encode(text) }
  })
  await send(await pay())
  await look()
  const [entry] = await app.backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(app.account)
  expect([entry?.decodedTx.status, entry?.sending, entry?.refusal]).toEqual([Pending, undefined, undefined])
  expect(taken[1]).toEqual(taken[0])
  expect(new Set(requests.mock.calls.map(([{ url }]) => url))).toEqual(
    new Set(['https://node.example/jsonrpc', 'https://node.example/wallet/broadcasttransaction']),
  )
})

it('signs a payment anew only once the first has run out, by the node’s time', async () => {
  const { server } = app
  server.carry = () => {
    throw new RequestError({ kind: 'network', message: 'The connection broke off' })
  }
  await send(await pay({ uuid: 'one' }))
  server.timeMs += 61_000
  await look()
  expect(await readStates()).toEqual([Pending])
  server.timeMs += 180_000
  await look()
  expect(await readStates()).toEqual([Dropped])

  server.carry = (carry) => carry()
  await send(await pay({ uuid: 'one' }))
  await look()
  expect([listPaid().length, (await readStates()).toSorted()]).toEqual([1, [Confirmed, Dropped].toSorted()])
})

it('sends what has been looked at for longer than a transaction lasts', async () => {
  const opened = await pay()
  app.server.timeMs += 600_000
  await send(opened)
  expect(listPaid()).toHaveLength(1)
})

it('refuses what the server built for somebody else', async () => {
  app.server.forge = (contract) =>
    contract.type === 'TransferContract'
      ? buildContract('TransferContract', { ...contract.parameter.value, to_address: toHexAddress(stranger) })
      : contract
  await expect(pay()).rejects.toThrow('another transaction than asked for')
})

it('shows an allowance as it will be signed, and coins that go along with a call', async () => {
  const { backgroundApi, account, address } = app
  const { unsignedTxs } = await prepareTronPayment({
    app,
    approveInfo: { owner: address, spender: friend, amount: '5', tokenInfo: usdt },
    tokenApproveInfo: { allowance: '7', isUnlimited: false },
  })
  const decode = async (encodedTx: unknown) =>
    (await backgroundApi.serviceSend.buildDecodedTx({ ...account, unsignedTx: { encodedTx } })).actions
  expect(await decode(unsignedTxs[0]?.encodedTx)).toMatchObject([
    { tokenApprove: { spender: friend, amount: '7', symbol: 'USDT', isInfiniteAmount: false } },
  ])

  const call = buildContract('TriggerSmartContract', {
    owner_address: toHexAddress(address),
    contract_address: toHexAddress(stranger),
    call_value: 3_000_000,
    data: '12345678',
  })
  expect(await decode(writeEncodedTx({ contract: [call] }))).toMatchObject([
    { type: EDecodedTxActionType.UNKNOWN },
    { assetTransfer: { to: stranger, sends: [{ amount: '3', symbol: 'TRX' }] } },
  ])
})
