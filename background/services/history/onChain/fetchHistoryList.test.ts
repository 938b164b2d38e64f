/*
 * Checks where the history service gets a page from and what the page admits to not knowing. The
 * wallet server is played by createBackground, which refuses with scripted codes, and block
 * explorers by a spy on platform.requests.send. A refusal with 500 sends the question on to the
 * explorer, whereas 50_401 has the token renewed first. Later steps of the long explorer test
 * build on what its earlier steps fetched, so their order matters.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createTestBackground } from '@background/testing/createTestBackground'
import { createHistoryTx } from '@chains/testing/testRecords'
import { vaultFactory } from '@chains/vaultFactory'
import { platform } from '@platform/index'
import { HISTORY_PAGE_SIZE } from '@shared/constants/history'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { KelvraServerApiError } from '@shared/errors'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

// platform.requests is shared by the whole module, so a spy left on it would go on answering in
// the next test.
afterEach(() => void vi.restoreAllMocks())

const me = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266'
const friend = '0x2222222222222222222222222222222222222222'
const { id: networkId } = presetNetworksMap.eth
const account = { accountId: `watching--60--${me}`, networkId, accountAddress: me }

/** A wallet server that refuses with one code after the other, and then knows nothing. */
function createBackground(codes: number[]) {
  const { backgroundApi } = createTestBackground()
  const fetchHistory = vi.fn(async () => {
    // Calls use up the codes from the front. A 0 is falsy and stands for an answer between
    // refusals, and once the codes have run out the server answers too.
    const code = codes.shift()
    if (code) throw new KelvraServerApiError({ message: 'refused', code })
    return { data: [], tokens: {}, nfts: {}, addressMap: {}, hasMore: false }
  })
  answerServerCalls(backgroundApi, { fetchHistory })
  return { backgroundApi, serviceHistory: backgroundApi.serviceHistory, fetchHistory }
}

it("renews the chain's token once and asks once more", async () => {
  // The first fetch takes 50_401 and 0: refused, renewed, answered. The second takes the remaining
  // two and fails for good.
  const { serviceHistory, fetchHistory } = createBackground([50_401, 0, 50_401, 50_401])
  // Calls are counted on this one object, so the test relies on getVault handing the same vault to
  // the code under test.
  const exchangeToken = vi.spyOn(await vaultFactory.getVault(account), 'exchangeToken')
  expect((await serviceHistory.fetchAccountOnChainHistory(account)).txs).toEqual([])
  expect([fetchHistory.mock.calls.length, exchangeToken.mock.calls.length]).toEqual([2, 1])
  // The second refusal comes after the renewal, where nothing catches it: it reaches the caller
  // instead of leading to the explorer.
  await expect(serviceHistory.fetchAccountOnChainHistory(account)).rejects.toThrow('refused')
})

// In none of these replies is data an array, so the list counts as unreadable. The last one also
// names transaction 0x2 where the details of 0x1 are asked for, which must not pass as an answer.
it.each(['null', '{"data":{"status":"1"}}', '{"data":{"tx":"0x2","status":"1"}}'])(
  'has nothing to tell when the server answers %s',
  async (reply) => {
    // The explorer is asked next and has to fail as well, or the page wouldn't be unanswered.
    vi.spyOn(platform.requests, 'send').mockRejectedValue(new Error('Offline'))
    const { backgroundApi, serviceHistory } = createBackground([])
    const answer = () => JSON.parse(reply)
    answerServerCalls(backgroundApi, { fetchHistory: answer, fetchHistoryDetail: answer })
    const page = await serviceHistory.fetchAccountOnChainHistory(account)
    expect(page).toMatchObject({ txs: [], isUnanswered: true })
    expect(await serviceHistory.fetchHistoryTxDetails({ ...account, txid: '0x1' })).toBeNull()
  },
)

it.each([
  ['lists nothing', [], undefined],
  ['refuses', 'Too many requests', true],
])(
  'tells whether an explorer that is asked in place of the server %s',
  async (_case, result, isUnanswered) => {
    // Both cases carry status 0, so the status can't tell them apart: an array as result is an
    // answer even when empty, a text is a refusal.
    const body = new TextEncoder().encode(JSON.stringify({ status: '0', result }))
    const headers = { 'content-type': 'application/json' }
    vi.spyOn(platform.requests, 'send').mockResolvedValue({ url: '', status: 200, headers, body })
    const page = await createBackground([500]).serviceHistory.fetchAccountOnChainHistory(account)
    expect([page.txs, page.isUnanswered]).toEqual([[], isUnanswered])
  },
)

it('says on which networks nobody lists the payments', async () => {
  const { serviceHistory } = createBackground([])
  const { eth, near } = presetNetworksMap
  // The ids of both networks go through the real settings; nothing is mocked here, so near gives
  // nobody because its history is disabled there.
  const ask = ({ id }: { id: string }) => serviceHistory.findHistoryTeller({ networkId: id })
  expect(await Promise.all([eth, near].map(ask))).toEqual(['server', 'nobody'])
})

it.each([
  [HISTORY_PAGE_SIZE, true],
  [HISTORY_PAGE_SIZE - 1, false],
])('may lack payments older than the %i that this device has kept alone: %s', async (count, hasMore) => {
  const { backgroundApi, serviceHistory } = createBackground([])
  const near = { ...account, networkId: presetNetworksMap.near.id }
  // The index as id keeps the entries distinct, so that exactly count of them are stored. A full
  // page means that older ones may have been dropped, one less means that nothing was.
  const confirmedTxs = Array.from({ length: count }, (_, at) => ({ ...createHistoryTx(), id: `${at}` }))
  await backgroundApi.simpleDb.localHistory.saveLocalHistoryTxs({ ...near, confirmedTxs })
  // The stored entries affect hasMore alone; txs stays empty, since it holds what was told from
  // outside.
  expect(await serviceHistory.fetchAccountOnChainHistory(near)).toMatchObject({ txs: [], hasMore })
})

it("reads the network's block explorer when the server fails", async () => {
  // The fee expected below follows from these: 21000 gas at 1000000000 wei is 21000000000000 wei,
  // or 0.000021 of the coin.
  const mined = { blockNumber: '9', gasPrice: '1000000000', gasUsed: '21000', nonce: '3' }
  // Keyed by the action parameter of the request, and in ascending time, so that the newest-first
  // order of the page has to come from the code.
  const lists: Record<string, unknown[]> = {
    txlist: [
      {
        ...mined,
        hash: '0x1',
        from: me,
        to: friend,
        value: '1500000000000000000',
        input: '0x',
        timeStamp: '10',
      },
      {
        ...mined,
        hash: '0x2',
        from: me,
        to: friend,
        value: '0',
        input: '0xab',
        timeStamp: '20',
        isError: '1',
      },
    ],
    txlistinternal: [],
    tokentx: [
      {
        ...mined,
        hash: '0x3',
        from: friend,
        to: me.toUpperCase().replace('X', 'x'),
        value: '2500000',
        contractAddress: '0xToken',
        tokenSymbol: 'USDX',
        tokenDecimal: '6',
        timeStamp: '30',
      },
    ],
  }
  let askedAddress = me
  vi.spyOn(platform.requests, 'send').mockImplementation(async ({ url }) => {
    const { host, pathname, searchParams } = new URL(url)
    expect([host, pathname, searchParams.get('address')]).toEqual(['etherscan.io', '/api', askedAddress])
    // An action without a list gives undefined, which JSON.stringify leaves out. That is how
    // deleting tokentx below turns into a refusal.
    const result = lists[searchParams.get('action') ?? '']
    const body = new TextEncoder().encode(JSON.stringify({ status: '1', result }))
    return { url, status: 200, headers: { 'content-type': 'application/json' }, body }
  })

  const { serviceHistory } = createBackground([500])
  const { txs } = await serviceHistory.fetchAccountOnChainHistory(account)
  const { Confirmed, Failed } = EDecodedTxStatus
  // Times 30, 20 and 10 give this order. 2500000 with 6 decimals is 2.5, and 0x3 counts as
  // received although its address is written in capitals.
  expect(txs.map(({ decodedTx }) => decodedTx)).toMatchObject([
    {
      txid: '0x3',
      status: Confirmed,
      actions: [{ assetTransfer: { sends: [], receives: [{ amount: '2.5', symbol: 'USDX' }] } }],
    },
    { txid: '0x2', status: Failed },
    {
      txid: '0x1',
      nonce: 3,
      totalFeeInNative: '0.000021',
      actions: [{ assetTransfer: { sends: [{ to: friend, amount: '1.5', isNative: true }], receives: [] } }],
    },
  ])

  // An explorer that refuses to tell of tokens still tells of coins, and what it has told stays.
  delete lists.tokentx
  // The spy checks the address of each request against askedAddress, so it has to change before
  // the fetch.
  const ask = async (accountAddress: string) => {
    askedAddress = accountAddress
    const query = { ...account, accountAddress }
    const page = await createBackground([500]).serviceHistory.fetchAccountOnChainHistory(query)
    return [page.isUnanswered, ...page.txs.map(({ decodedTx }) => decodedTx.txid)]
  }
  // 0x3 is still there because the first fetch of this test got it for the same address. For
  // friend no token list was ever told, so it is missing below.
  expect(await ask(me)).toEqual([true, '0x3', '0x2', '0x1'])
  expect(await ask(friend)).toEqual([true, '0x2', '0x1'])
  askedAddress = me

  // Some tell all that they know, in an order of their own.
  const old = { ...mined, from: me, to: friend, value: '1', input: '0x' }
  // An empty list is an answer, unlike the deleted one, so this step tests the page size and not a
  // refusal.
  lists.tokentx = []
  lists.txlist = Array.from({ length: 10_000 }, (_, at) => ({ ...old, hash: `0x${at}`, timeStamp: `${at}` }))
  const page = await createBackground([500]).serviceHistory.fetchAccountOnChainHistory(account)
  const newest = page.txs.map(({ decodedTx }) => decodedTx.txid)
  // The times run from 0 to 9999, oldest first. The page has to be cut after sorting, or 0x0 would
  // lead it, and hasMore tells of the rest.
  expect([newest.length, newest[0], page.hasMore]).toEqual([HISTORY_PAGE_SIZE, '0x9999', true])
})

it('lists the payments of all networks, by whoever tells them, and says where nobody does', async () => {
  const { eth, bsc, polygon, near, zodoradaz } = presetNetworksMap
  const { backgroundApi, serviceHistory, fetchHistory } = createBackground([])
  const accountsInfo = [eth, bsc, polygon, near].map(({ id }) => ({
    accountId: account.accountId,
    networkId: id,
    apiAddress: me,
    deriveType: 'default',
  }))
  const { serviceAccount, serviceAllNetwork, serviceNetwork } = backgroundApi
  vi.spyOn(serviceAccount, 'getAccountAddressForApi').mockResolvedValue(me)
  vi.spyOn(serviceAccount, 'getAccountXpub').mockResolvedValue(undefined)
  vi.spyOn(serviceAllNetwork, 'getAllNetworkAccountsWithEnabledNetworks').mockResolvedValue({ accountsInfo })
  // This splits the four networks: bsc and polygon go to explorers, eth to the server, and near to
  // nobody.
  vi.spyOn(serviceNetwork, 'isCustomNetwork').mockImplementation(async ({ networkId: id }) =>
    [bsc.id, polygon.id].includes(id),
  )

  // One question at a time.
  let isBusy = false
  vi.spyOn(platform.requests, 'send').mockImplementation(async ({ url }) => {
    const { host, searchParams } = new URL(url)
    // Polygon's explorer is refused by its host. A request that overlaps another is refused too,
    // and the wait of 10 ms makes an overlap show, so bsc's payment arrives only if its requests
    // run one by one.
    if (host !== 'bscscan.com' || isBusy) throw new Error('Refused')
    isBusy = true
    await new Promise((resolve) => setTimeout(resolve, 10))
    isBusy = false
    const payment = { hash: '0x5', from: friend, to: me, value: '1', timeStamp: '50', contractAddress: '0xT' }
    const result = searchParams.get('action') === 'tokentx' ? [payment] : []
    const body = new TextEncoder().encode(JSON.stringify({ result }))
    return { url, status: 200, headers: { 'content-type': 'application/json' }, body }
  })
  const page = await serviceHistory.fetchAccountHistory({ ...account, networkId: zodoradaz.id })
  expect(page.txs.map(({ decodedTx }) => [decodedTx.networkId, decodedTx.txid])).toEqual([[bsc.id, '0x5']])
  // Polygon is here because its explorer failed, near because nobody tells of it. Bsc answered and
  // is left out.
  expect(page.untoldNetworkIds).toEqual([polygon.id, near.id])
  const asked = fetchHistory.mock.calls.flat() as { allNetworkAccounts?: { networkId: string }[] }[]
  // The server must be asked about eth alone, not about networks that others tell of.
  expect(asked[0]?.allNetworkAccounts?.map((one) => one.networkId)).toEqual([eth.id])
})
