/*
 * Plays the wallet around the site's frame: it sets up a background with one network, a password
 * and an imported account, puts a slow node in place of real requests, and connects the site to
 * the account. The frame joins the page last, so the site cannot ask before this is ready. From
 * then on, messages from the frame drive everything.
 */
import { BackgroundApi } from '@background/api/BackgroundApi'
import { createBackgroundApiProxy } from '@background/api/createBackgroundApiProxy'
import { platform } from '@platform/index'
import { encodeSensitiveTextAsync } from '@secret/index'
import { EPasswordMode } from '@shared/enums/password'
import { wait } from '@shared/helpers/timingHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

const backgroundApi = new BackgroundApi()
const { serviceAccount, serviceDApp, servicePassword, simpleDb } = backgroundApi
const encode = (text: string) => encodeSensitiveTextAsync({ text })
const networkId = presetNetworksMap.eth.id

await simpleDb.serverNetwork.upsertServerNetworks({ networkInfos: [presetNetworksMap.eth] })
await servicePassword.setPassword(await encode('a first password'), EPasswordMode.PASSWORD)
/**
 * The key is the same at each run, and so is the account's address.
 */
const input = await encode(`0x${'11'.repeat(32)}`)
const { accounts } = await serviceAccount.addImportedAccount({ input, networkId })
const [{ id: accountId, address }] = accounts

// A node that takes its time.
let nodeRequests = 0
platform.requests.send = async ({ url, body }) => {
  if (url.includes('/proxy/network')) nodeRequests += 1
  await wait(20)
  // A request may carry several calls. Three in its inner body get three answers but raise
  // nodeRequests by 1; without an inner body there is one answer.
  const ids = typeof body === 'string' ? (JSON.parse(body).body ?? [undefined]) : [undefined]
  const answers = ids.map(() => ({ jsonrpc: '2.0', id: 0, result: '0x1' }))
  const reply = JSON.stringify({ code: 0, data: { data: answers } })
  return { url, status: 200, headers: {}, body: new TextEncoder().encode(reply) }
}

/**
 * The page itself has to be open under another host name than localhost, or the frame would share
 * its origin.
 */
const origin = `http://localhost:${window.location.port}`
const frame = document.createElement('iframe')
frame.src = origin
createBackgroundApiProxy({ backgroundApi }).connectSiteFrame(frame)
await serviceDApp.saveConnectionSession({
  origin,
  storageType: 'injectedProvider',
  accountsInfo: [
    {
      accountId,
      networkId,
      address,
      networkImpl: 'evm',
      walletId: 'imported',
      indexedAccountId: '',
      othersWalletAccountId: accountId,
      deriveType: 'default',
    },
  ],
})

window.addEventListener('message', ({ source, data }: MessageEvent<unknown>) => {
  if (source !== frame.contentWindow) return
  if (data === 'bare') frame.contentWindow?.postMessage('bare', origin)
  // Sending the count resets it, so each one covers the time since the last.
  if (data === 'count') {
    frame.contentWindow?.postMessage(nodeRequests, origin)
    nodeRequests = 0
  }
  // The result is the one text that begins with a brace, which tells it from the two questions
  // above.
  if (typeof data === 'string' && data.startsWith('{')) document.title = data
})
document.body.append(frame)
