/*
 * The whole logger tree runs here over a logFn that merely collects entries, so the tests see what
 * scenes record without files or analytics. Each test gets a fresh tree from setUp, logs through
 * it and reads the outcome with take. Local entries are compared as level, names and text, the
 * others as their type and raw values, because only the former become lines.
 */
import { KelvraLocalError } from '@shared/errors'
import { expect, test } from 'vitest'
import { LogToLocal } from './base'
import { BaseScene } from './base/BaseScene'
import type { LogEntry } from './base/LogEntry'
import { createDefaultLogger } from './createDefaultLogger'
import { dispatchHyperLiquidOrderLog, serializeHyperLiquidError } from './scopes/HyperLiquidScene'

function setUp() {
  const entries: LogEntry[] = []
  const logger = createDefaultLogger({ logFn: (entry) => entries.push(entry) })
  // Splicing empties the same array that logFn pushes into, so each take shows just what was
  // logged since the one before.
  const take = () =>
    entries
      .splice(0)
      .map(({ metadata, scopeName, sceneName, methodName, rawMsg, obj }) =>
        metadata.type === 'local'
          ? `${metadata.level} ${scopeName}.${sceneName}.${methodName} ${rawMsg}`
          : [metadata.type, ...obj.args],
      )
  return { logger, take }
}

test('each method records its own choice of values where its decorators say', () => {
  const { logger, take } = setUp()

  // One method drops this call and records the next, so the argument decides here and not the
  // decorator.
  logger.app.background.call('serviceSetting.refreshLastActivity')
  expect(take()).toEqual([])
  logger.app.background.call('serviceApp.restart')
  expect(take()).toEqual(['info app.background.call ["serviceApp.restart"]'])

  logger.ui.button.click({ trackId: 'buy' })
  const click = { type: 'click', trackId: 'buy' }
  // Two decorators make two entries of one click, the innermost first. The text has its keys
  // sorted, while analytics gets the values themselves.
  expect(take()).toEqual(['info ui.button.click [{"trackId":"buy","type":"click"}]', ['server', click]])

  logger.app.component.closedInUpdateDialog()
  // The values are written as an array, and JSON turns undefined into null there. The server's
  // entry keeps undefined.
  expect(take()).toEqual(['info app.component.closedInUpdateDialog [null]', ['server', undefined]])

  // From a class between the scene and its base.
  logger.ipTable.request.warn({ info: '[IpTable] slow' })
  expect(take()).toEqual(['warn ipTable.request.warn ["[IpTable] slow"]'])

  // An entry carries the scope's scopeName, which need not be its key on the tree: what is called
  // as update.app is logged as app.app.
  logger.update.app.log('start')
  expect(take()).toEqual(['info app.app.log ["start "]'])
})

test('every scene stands under its own name', () => {
  const { logger, take } = setUp()
  for (const scope of Object.values(logger)) {
    for (const [name, scene] of Object.entries(scope)) {
      // A scope also has plain fields, such as scopeName, that are no scenes.
      if (!(scene instanceof BaseScene)) continue
      scene.consoleLog(name)
      expect(take()).toEqual([['console', name, undefined]])
    }
  }
})

test('writes down no secret that its callers have in hand', () => {
  const { logger, take } = setUp()
  const secret = 'secret'
  // The batch holds a password beside its walletId, as a caller's object may. It stays out because
  // pickBatch copies named fields only.
  logger.account.accountCreatePerf.prepareHdOrHwAccountsStart({ walletId: 'hd-1', password: secret })
  logger.scanQrCode.parseQrCode.parsedQrCode(Object.assign({ type: 'WALLET_CONNECT' }, { raw: secret }))
  logger.scanQrCode.readQrCode.readFromCamera(secret)
  logger.discovery.dapp.dappRequest({
    request: { scope: 'nostr', data: { method: 'decrypt', params: secret } },
  })
  // The secret is part of the path itself, once behind a host and once without one, so dropping
  // the query would not be enough.
  logger.app.network.end({ requestType: 'axios', path: `https://node.example/v3/${secret}` })
  logger.app.network.end({ requestType: 'axios', path: `/v3/${secret}` })
  // The secret stands here twice: under a name that hideAccount knows, and behind a question mark,
  // where hideTraces cuts an address off.
  const refusal = { xpub: secret, requestUrl: `https://wallet.example/wallet/v1/account?xpub=${secret}` }
  logger.app.error.log('The account could not be read', { name: 'Error', data: refusal })
  // 32 times two digits are 64, the fewest that the pattern for payment ids takes.
  const txId = `0x${'5e'.repeat(32)}`
  const notification = { notificationId: `evm--1:hd-1--0:${txId}`, title: '+5 ETH', content: secret }
  logger.notification.common.notificationReceived(notification)
  const lines = take()
  // Eight calls must leave eight entries. A method that recorded nothing would pass the next two
  // checks without proving anything.
  expect(lines).toHaveLength(8)
  expect(lines.join()).not.toContain(txId)
  expect(lines.join()).not.toContain(secret)
})

test('a call never fails', () => {
  const { logger, take } = setUp()
  const loop: Record<string, unknown> = {}
  // An object that contains itself has no JSON, so its line tells of the error instead.
  loop.self = loop
  logger.account.account.printAccount({ account: loop })
  // Reading dappDomain throws. The caller must not notice, and the entry must still name the
  // method.
  logger.discovery.dapp.dappUse({
    get dappDomain(): string {
      throw new KelvraLocalError('gone')
    },
    action: 'ConnectWallet',
  })
  expect(take()).toEqual([expect.stringContaining('circular'), expect.stringContaining('dappUse')])
})

test('only methods can be decorated', () => {
  // Reflect.apply takes any list of arguments, so a getter's context gets past the types and meets
  // the check at run time.
  const decorate = () => Reflect.apply(LogToLocal(), undefined, [() => 1, { kind: 'getter', name: 'value' }])
  expect(decorate).toThrow('This decorator is only for methods')
})

test('failures and orders of the perpetuals exchange', () => {
  const { logger, take } = setUp()
  // A missing action and "cancel" both end in placeOrder; of these three only multiOrder is logged
  // under its own name.
  for (const action of [undefined, 'multiOrder', 'cancel']) {
    dispatchHyperLiquidOrderLog({ scene: logger.perp.hyperliquid, action, payload: {} })
  }
  expect(take()).toEqual(
    ['placeOrder', 'multiOrder', 'placeOrder'].map((name) => `info perp.hyperliquid.${name} [{}]`),
  )

  // A status of null is kept, a code of 0 is not, and the stack stays out.
  const failure = Object.assign(new TypeError('no'), { response: { status: 'err' }, status: null, code: 0 })
  expect(serializeHyperLiquidError(failure)).toEqual({
    name: 'TypeError',
    message: 'no',
    response: { status: 'err' },
    status: null,
  })
  expect(serializeHyperLiquidError('no')).toEqual({ message: 'no' })
  expect(serializeHyperLiquidError('')).toBeUndefined()
})
