/*
 * Starts an app with a Lightning account whose requests are all answered in the same process. One
 * mock of `send` sorts them: to the shop, to the Lightning service or to the wallet server. The
 * mocks are in place before the app starts and the account is added, so requests made on the way
 * find them too. The resulting set is what `prepareLightningPayment` takes to bring a transfer
 * through its precheck.
 */
import { mkdtemp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { vi } from 'vitest'
import { platform } from '@platform/index'
import type { Reply } from '@platform/ports/requests'
import { encodeSensitiveTextAsync } from '@secret/index'
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { TransferInfo } from '@shared/types/transferInfo'
import { startServices } from '../../device-host/services/startServices'
import { SimulatedLightningService } from '../../tests/support/lightning/SimulatedLightningService'
import { SimulatedLnurlService } from '../../tests/support/lightning/SimulatedLnurlService'
import { startTestApp } from './startTestApp'

const { id: networkId } = presetNetworksMap.lightning

/** A wallet with a Lightning account, before a Lightning service and a shop that are made up. */
export async function createLightningTestSet() {
  const lightning = new SimulatedLightningService()
  const shop = new SimulatedLnurlService({ lightning })
  // A directory of its own for each set, so that the servers of two tests share no state.
  const stateDir = await mkdtemp(join(tmpdir(), 'lightning-'))
  const server = startServices({ chains: [lightning.chain], stateDir })

  // Each host name gets this same address, so no real name lookup takes place.
  vi.spyOn(platform.requests, 'lookup').mockResolvedValue({ addresses: ['93.184.215.14'] })
  const send = vi.spyOn(platform.requests, 'send').mockImplementation(async (request): Promise<Reply> => {
    const { url, method = 'GET', headers = {}, ip } = request
    const { pathname: path, searchParams } = new URL(url)
    const query = Object.fromEntries(searchParams)
    const body: unknown = typeof request.body === 'string' ? JSON.parse(request.body) : undefined
    const ask = () => {
      // Checked first: a request that names its `ip` goes to the shop whatever its path is, even
      // one under `/lightning/`.
      if (ip) return shop.answer(url)
      if (!path.startsWith('/lightning/')) return server.answerCall({ method, path, query, body })
      // On equal names the body wins over the query. Without a body, `Object(undefined)` is an
      // empty object and adds nothing.
      return lightning.answer({ path, fields: { ...query, ...Object(body) }, token: headers.Authorization })
    }
    // An error thrown by a service rejects the request as a whole; the reply below has status 200
    // in each case.
    const answer = new TextEncoder().encode(JSON.stringify(await ask()))
    return { url, status: 200, headers: { 'content-type': 'application/json' }, body: answer }
  })

  const { backgroundApi, startApp } = await startTestApp()
  // Eleven equal words and a last one make the well-known twelve-word test phrase, so each run has
  // the same keys.
  const mnemonic = await encodeSensitiveTextAsync({ text: `${'abandon '.repeat(11)}about` })
  const { wallet, indexedAccount } = await backgroundApi.serviceAccount.createHDWallet({ mnemonic })
  const { accounts } = await backgroundApi.serviceAccount.addHDOrHWAccountsFn({
    walletId: wallet.id,
    indexedAccountId: indexedAccount?.id,
    networkId,
    deriveType: 'default',
  })
  const account = { accountId: accounts[0]?.id ?? '', networkId }
  return { lightning, shop, send, startApp, backgroundApi, account }
}

type TestSet = Pick<Awaited<ReturnType<typeof createLightningTestSet>>, 'backgroundApi' | 'account'>

/** As the send page and the confirmation do it, up to the signature. */
export async function prepareLightningPayment(
  { backgroundApi: { serviceSend }, account }: TestSet,
  transfer: Pick<TransferInfo, 'to'> & Partial<TransferInfo>,
) {
  // `from` and `amount` are empty unless `transfer` brings them, as it is spread last.
  const unsignedTx = await serviceSend.prepareSendConfirmUnsignedTx({
    ...account,
    transfersInfo: [{ from: '', amount: '', ...transfer }],
    isInternalTransfer: true,
    withUuid: true,
  })
  const payment = { ...account, unsignedTxs: [unsignedTx] }
  await serviceSend.precheckUnsignedTxs({ ...payment, precheckTiming: ESendPreCheckTimingEnum.Confirm })
  return payment
}
