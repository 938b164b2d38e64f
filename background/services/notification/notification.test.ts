/*
 * Checks how the switches for account activity are rebuilt, what the client registers at the
 * server, and how incoming messages are shown, counted and acknowledged. The first group calls one
 * pure function. The others run the services of a test background, with server calls answered by
 * stubs that record what reaches them. State in the atoms outlives a test, so it is reset after
 * each one.
 */
import { afterEach, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import {
  notificationsAtom,
  notificationsDevSettingsPersistAtom,
  notificationsReadedAtom,
} from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createHdTestSet } from '@background/testing/createHdTestSet'
import { createTestBackground } from '@background/testing/createTestBackground'
import { platform } from '@platform/index'
import { ENotificationPushMessageAckAction, ENotificationPushSyncMethod } from '@shared/enums/notification'
import type { AccountActivitySettings, NotificationRegistration } from '@shared/types/notification'
import { rebuildAccountActivity } from './activity/rebuildAccountActivity'

const HOUR = 3_600_000

// The reset in `afterEach` clears this setting as well, so it has to be made anew for each test.
beforeEach(async () => {
  await notificationsDevSettingsPersistAtom.set((current) => ({ ...current, disabledWebSocket: true }))
})
// A test that fails halfway never reaches its own `vi.useRealTimers()`. Without this, its fake
// timers and spies would leak into the next one.
afterEach(async () => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  for (const atom of [notificationsAtom, notificationsReadedAtom, notificationsDevSettingsPersistAtom]) {
    await atom.set(JOTAI_RESET)
  }
})

describe('which accounts tell of their activity', () => {
  type Wallets = Parameters<typeof rebuildAccountActivity>[0]['notificationWallets']
  // Ids count up from zero: `wallet('a', 8)` holds `a/0` to `a/7`.
  const wallet = (id: string, count: number, hiddenWallets: Wallets = []) => ({
    id,
    hiddenWallets,
    dbIndexedAccounts: Array.from({ length: count }, (_, index) => ({ id: `${id}/${index}` })),
  })

  // Without a second argument nothing counts as stored, which `rebuildAccountActivity` takes for
  // the first time. With it, the same switches serve as the current and the stored ones.
  const rebuild = (notificationWallets: Wallets, accountActivity?: AccountActivitySettings) =>
    rebuildAccountActivity({
      notificationWallets,
      maxAccountCount: 20,
      currentAccountActivity: accountActivity ?? {},
      settings: accountActivity && { accountActivity },
    })
  // An account is on only if its wallet is on too. The ids come out in the order in which they
  // were put in, which the test of the last three relies on.
  const listOn = (settings: AccountActivitySettings) =>
    Object.values(settings).flatMap(({ enabled, accounts }) =>
      enabled ? Object.keys(accounts).filter((id) => accounts[id].enabled) : [],
    )

  it('begins with the first 20, hidden wallets right behind their own', () => {
    // Wallet `a` takes 8 places and its hidden one 10, which makes 18. Two of the 20 are left for
    // `b`, so `b/2` to `b/5` and all of `c` stay off.
    const wallets = [wallet('a', 8, [wallet('a-hidden', 10)]), wallet('b', 6), wallet('c', 1)]
    const settings = rebuild(wallets)
    const on = listOn(settings)
    expect(on).toHaveLength(20)
    expect(on.slice(-3)).toEqual(['a-hidden/9', 'b/0', 'b/1'])
    // A wallet with no account on is itself off, though nobody switched it off.
    expect(settings.c).toEqual({ enabled: false, accounts: { 'c/0': { enabled: false } } })
    // Nothing moves by itself, and what is gone leaves room.
    expect(rebuild(wallets, settings)).toEqual(settings)
    // The result is built from the wallets passed in alone, so `a` and its hidden wallet drop out
    // although the stored switches still name them.
    expect(Object.keys(rebuild(wallets.slice(1), settings))).toEqual(['b', 'c'])
  })

  it('takes a new account in while there is room, and leaves off what the user has switched off', () => {
    const full = rebuild([wallet('a', 20)])
    // All 20 places are taken in the stored switches, so an account without a switch of its own
    // starts off.
    expect(listOn(rebuild([wallet('a', 21)], full))).not.toContain('a/20')
    // Now 19 are stored as on. `a/20` has no switch yet and takes the free place, while `a/3` has
    // one that says off and keeps it.
    full.a.accounts['a/3'] = { enabled: false }
    const next = listOn(rebuild([wallet('a', 21)], full))
    expect(next).toContain('a/20')
    expect(next).not.toContain('a/3')

    // The accounts of a wallet that is off keep their switches for the day it is on again.
    full.a.enabled = false
    // With the wallet off, each account keeps its stored value instead of being counted anew. 19
    // are still on underneath, and turning the wallet on brings just those back.
    const off = rebuild([wallet('a', 20)], full)
    expect(listOn(off)).toEqual([])
    off.a.enabled = true
    expect(listOn(off)).toHaveLength(19)
  })
})

describe('registration', () => {
  // `switches` is what the server says of the user's settings. `registrations` collects each
  // registration in the order sent, and the answer's badge of 3 is what the first test looks for
  // in the atom.
  async function setUp(switches = { pushEnabled: true, accountActivityPushEnabled: true }) {
    const { backgroundApi } = await createHdTestSet()
    const registrations: NotificationRegistration[] = []
    const supportNetworks = [{ networkId: 'evm--1', impl: 'evm' }]
    answerServerCalls(backgroundApi, {
      fetchNotificationSettings: () => ({ ...switches, supportNetworks }),
      registerNotifications: (registration) => {
        registrations.push(registration)
        return { badges: 3 }
      },
    })
    const add = (indexedAccountId: string) =>
      backgroundApi.serviceAccount.addHDOrHWAccountsFn({
        walletId: 'hd-1',
        indexedAccountId,
        networkId: 'evm--1',
        deriveType: 'default',
      })
    return { backgroundApi, service: backgroundApi.serviceNotification, registrations, add }
  }

  it('names the accounts that are on, and again soon after one was switched off', async () => {
    const { backgroundApi, service, registrations, add } = await setUp()
    const { simpleDb } = backgroundApi
    await add('hd-1--0')
    await service.registerClientWithOverrideAllAccounts()
    // `override` sends the whole list, not a change to it, so an account left out of
    // `syncAccounts` is one that should no longer tell of its activity.
    expect(registrations[0]).toMatchObject({
      syncMethod: ENotificationPushSyncMethod.override,
      syncAccounts: [{ networkImpl: 'evm', accountName: 'Savings / Account 1' }],
    })
    expect(registrations[0].syncAccounts[0]).not.toHaveProperty('networkId')
    expect(await notificationsAtom.get()).toMatchObject({ badge: 3, lastRegisterTime: expect.any(Number) })

    const { accountActivity = {} } = (await simpleDb.notificationSettings.getRawData()) ?? {}
    accountActivity['hd-1'].accounts['hd-1--0'] = { enabled: false }
    // Saving doesn't register at once but after a delay. Only the timeout functions are faked, so
    // dates and other timers run on as usual while the delay is skipped.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    await service.saveAccountActivityNotificationSettings(accountActivity)
    await vi.advanceTimersByTimeAsync(3000)
    vi.useRealTimers()
    // The timer only sets the registration off; its calls finish some time later, hence the poll.
    // The list is then empty because the one account there is has been switched off.
    await expect.poll(() => registrations).toHaveLength(2)
    expect(registrations[1].syncAccounts).toEqual([])
  })

  // Either switch is enough to silence all accounts. The registration is still sent, with an empty
  // list, because sending nothing would leave the server with the accounts it had before.
  it.each([
    { pushEnabled: false, accountActivityPushEnabled: true },
    { pushEnabled: true, accountActivityPushEnabled: false },
  ])('names no account while the user wants no news: %j', async (switches) => {
    const { service, registrations, add } = await setUp(switches)
    await add('hd-1--0')
    await service.registerClientWithOverrideAllAccounts()
    expect(registrations).toMatchObject([
      { syncMethod: ENotificationPushSyncMethod.override, syncAccounts: [] },
    ])
  })

  it('tells how amounts are written in the chosen language, also while its texts are loaded', async () => {
    const { backgroundApi, service, registrations } = await setUp()
    await backgroundApi.serviceSetting.setLocale('de')
    // `afterEach` resets no locale, so the test puts it back itself.
    onTestFinished(() => backgroundApi.serviceSetting.setLocale('system'))
    await service.updateClientBasicAppInfo()
    expect(registrations[0].client.figureLocale).toBe('de')
  })

  it('keeps no switches before there is an account, or the first one would be off', async () => {
    const { backgroundApi } = createTestBackground()
    const { serviceNotification, simpleDb } = backgroundApi
    await serviceNotification.fixAccountActivityNotificationSettings()
    // `undefined` is what marks the first time for `rebuildAccountActivity`. An empty object would
    // already count as stored switches.
    expect((await simpleDb.notificationSettings.getRawData())?.accountActivity).toBeUndefined()
  })

  it('is repeated once a day, and as soon as can be after a failure', async () => {
    const { service, registrations } = await setUp()
    // Pretends that the last registration was so many hours ago and tells how many follow.
    // Emptying the array in place matters: the stub goes on pushing to that same one.
    const registerAfter = async (hours: number) => {
      const lastRegisterTime = Date.now() - hours * HOUR
      await notificationsAtom.set((current) => ({ ...current, lastRegisterTime }))
      registrations.length = 0
      await service.registerClientDaily()
      return registrations.length
    }
    // 23 hours are too few; at 24 the day is full, and the time that passes before the check can
    // only add to it.
    expect([await registerAfter(23), await registerAfter(24)]).toEqual([0, 1])

    // This comes last because no server call gets through afterwards. The failed attempt has to
    // clear the time of the registration before it, which would otherwise hold off the next try
    // for up to a day.
    vi.spyOn(service.backgroundApi, 'callServer').mockRejectedValue(new Error('offline'))
    await expect(service.updateClientBasicAppInfo()).rejects.toThrow('offline')
    expect((await notificationsAtom.get()).lastRegisterTime).toBeUndefined()
  })
})

describe('messages', () => {
  const message = { title: '+1 ETH', content: 'Account 1', pushSource: 'websocket', extras: { msgId: 'a' } }

  // Permission is granted and showing is mocked, so nothing reaches the system. `acknowledged`
  // lists the actions in the order in which the server is told of them.
  async function setUp() {
    const { backgroundApi } = createTestBackground()
    const acknowledged: string[] = []
    answerServerCalls(backgroundApi, {
      ackNotification: ({ action }) => {
        acknowledged.push(action)
        return {}
      },
      fetchNotificationBadge: () => ({ badges: 0 }),
    })
    vi.spyOn(platform.notifications, 'permission').mockResolvedValue('granted')
    const show = vi.spyOn(platform.notifications, 'show').mockResolvedValue()
    return { service: backgroundApi.serviceNotification, show, acknowledged }
  }
  const getBadge = async () => (await notificationsAtom.get()).badge

  it('are shown once and counted', async () => {
    const { service, show, acknowledged } = await setUp()
    await service.onNotificationReceived(message)
    expect(show).toHaveBeenCalledWith(
      expect.objectContaining({ id: 'a', title: '+1 ETH', body: 'Account 1' }),
    )
    expect(await getBadge()).toBe(1)
    // Both repeat the id `a`, so neither is shown again, yet each is acknowledged and may move the
    // badge. A badge comes as text, and one that is no number, such as `many`, must still leave a
    // number behind.
    await service.onNotificationReceived({ ...message, badge: '7' })
    await service.onNotificationReceived({ ...message, badge: 'many' })
    expect(show).toHaveBeenCalledOnce()
    expect(await getBadge()).toBe(8)
    expect(acknowledged).toEqual(Array(3).fill(ENotificationPushMessageAckAction.show))
  })

  it('about a removed account are neither listed nor counted', async () => {
    const { backgroundApi } = await createHdTestSet()
    const { serviceAccount, serviceNotification } = backgroundApi
    const { accounts: [account] = [] } = await serviceAccount.addHDOrHWAccountsFn({
      walletId: 'hd-1',
      indexedAccountId: 'hd-1--0',
      networkId: 'evm--1',
      deriveType: 'default',
    })
    // Without an `accountId` a message is about no account in particular and has to stay in the
    // list.
    const list = (msgId: string, accountId?: string) => ({
      msgId,
      createdAt: 1,
      isRead: false,
      message: { ...message, extras: { msgId, params: { accountId } } },
    })
    const read: unknown[] = []
    answerServerCalls(backgroundApi, {
      // The first page holds nothing but a message about an account that isn't there, so the
      // service has to ask for the second by its cursor before it has anything to return.
      fetchNotifications: ({ cursor }) =>
        cursor
          ? { data: [list('general'), list('own', account.id), list('gone', 'hd-2--0')], next: '' }
          : { data: [list('old', 'hd-2--0')], next: 'more' },
      ackNotification: ({ msgId, action }) => {
        read.push([msgId, action])
        return {}
      },
      fetchNotificationBadge: () => ({ badges: 2 }),
    })
    const { data } = await serviceNotification.fetchNotifications()
    expect(data.map(({ msgId }) => msgId)).toEqual(['general', 'own'])
    // What is left out is reported as read, so that the server stops counting it.
    // `fetchNotifications` doesn't wait for these reports, hence the poll.
    await expect.poll(() => read).toEqual(['old', 'gone'].map((msgId) => [msgId, 'readed']))

    // Each page is useless and names another one. The service must give up after two requests, and
    // the empty `next` keeps its caller from asking on.
    const endless = vi.fn(() => ({ data: [list('old', 'hd-2--0')], next: 'more' }))
    answerServerCalls(backgroundApi, { fetchNotifications: endless, ackNotification: () => ({}) })
    expect(await serviceNotification.fetchNotifications()).toEqual({ data: [], next: '' })
    expect(endless).toHaveBeenCalledTimes(2)
  })

  it('are counted without the permission to show them, and read when they are tapped', async () => {
    const { service, show, acknowledged } = await setUp()
    // Takes the place of the `granted` that `setUp` has mocked.
    vi.mocked(platform.notifications.permission).mockResolvedValue('denied')
    await service.onNotificationReceived(message)
    expect(show).not.toHaveBeenCalled()
    expect(await getBadge()).toBe(1)

    const params = { title: '', description: '', remotePushMessageInfo: message }
    await service.onNotificationClicked({ notificationId: 'a', params })
    // `show` is acknowledged although nothing was shown, since the message did arrive. The tap
    // then adds the other two.
    expect(acknowledged).toEqual(['show', 'clicked', 'readed'])
    expect([await getBadge(), await notificationsReadedAtom.get()]).toEqual([0, { a: true }])
  })
})
