/*
 * Tests the notification helpers together: which pages a payload may open, how placeholders are
 * filled, the pause between going back and navigating, and the reading of payloads, badges and
 * permissions. A mock navigation sits in appSingletons during each test, and the real reference is
 * put back afterwards.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ENotificationPushMessageMode } from '@shared/enums/notification'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { buildModalRouteParams, EModalAssetDetailRoutes, EModalRoutes, ERootRoutes } from '@shared/routes'
import { appSingletons } from '@shared/singletons/appSingletons'
import { convertWebPermissionToEnum } from './convertWebPermissionToEnum'
import { formatBadgeNumber } from './formatBadgeNumber'
import { navigateToNotificationDetailByLocalParams } from './navigateToNotificationDetailByLocalParams'
import { parseNotificationPayload } from './parseNotificationPayload'
import { readPagePayload } from './readPagePayload'

const { $navigationRef } = appSingletons
/**
 * canGoBack answers true, so opening the main screen takes the path with the step back.
 */
const navigation = { navigate: vi.fn(), canGoBack: vi.fn(() => true), dispatch: vi.fn() }
beforeEach(() => {
  appSingletons.$navigationRef = { current: navigation }
})
afterEach(() => {
  appSingletons.$navigationRef = $navigationRef
  vi.restoreAllMocks()
  vi.useRealTimers()
})

const { Modal, Main } = ERootRoutes
/**
 * Wraps parameters in the three route levels under which readPagePayload knows the history page.
 */
const buildEntry = (routeParams: object) =>
  buildModalRouteParams({
    screens: [Modal, EModalRoutes.MainModal, EModalAssetDetailRoutes.HistoryDetails],
    routeParams,
  })
/**
 * Has all three texts that the history page requires; a placeholder counts as a text too.
 */
const entry = { networkId: 'evm--1', accountId: '{local_accountId}', transactionHash: '0x1' }

it('opens pages that only show something, and hands them nothing but their texts', () => {
  // historyTx isn't among the texts of that page, so the rebuilt payload lacks it.
  expect(readPagePayload(buildEntry({ ...entry, historyTx: { forged: true } }))).toEqual(buildEntry(entry))
  expect(readPagePayload({ screen: Main, params: { screen: 'Home' } })).toBeDefined()
  const sendPage = { screen: EModalRoutes.SignatureConfirmModal, params: { screen: 'TxConfirm', params: {} } }
  // These fail in turn by an unlisted page, a field that is no text, a path that stops too early,
  // an unknown screen and two values that are no objects.
  for (const refused of [
    { screen: Modal, params: sendPage },
    buildEntry({ ...entry, transactionHash: {} }),
    { screen: Modal },
    { screen: 'toString' },
    'text',
    null,
  ]) {
    expect(readPagePayload(refused)).toBeUndefined()
  }
})

it('fills in what only this device knows', async () => {
  // `found` is what getEarnAccount answers; it is asked because the entry names a network.
  const open = (accountId?: string, found: { accountId?: string } | null = null) =>
    navigateToNotificationDetailByLocalParams({
      payload: { screen: Modal, params: { params: { ...entry, other: '{local_name}' } } },
      localParams: { accountId },
      getEarnAccount: async () => found,
    })
  // The first `params` is what the pushed screen receives, the second the innermost object, where
  // the texts were filled in.
  const getOpened = () => navigation.dispatch.mock.lastCall?.[0].payload.params.params
  await open('hd-1--0')
  expect(getOpened()).toEqual({ ...entry, accountId: 'hd-1--0', other: '{local_name}' })
  await open('hd-1--0', { accountId: 'hd-1--1' })
  expect(getOpened().accountId).toBe('hd-1--1')
  await open()
  expect(getOpened().accountId).toBe('{local_accountId}')
})

it('goes back before it opens a tab', async () => {
  vi.useFakeTimers()
  const payload = { screen: Main, params: { screen: 'Home' } }
  // Not awaited, since the call waits on a fake timer that moves only when the test advances it.
  void navigateToNotificationDetailByLocalParams({
    payload,
    localParams: {},
    getEarnAccount: async () => null,
  })
  // One millisecond short of the 350 ms pause, the step back has happened but the navigation
  // hasn't.
  await vi.advanceTimersByTimeAsync(349)
  expect(navigation.dispatch).toHaveBeenLastCalledWith({ type: 'GO_BACK' })
  expect(navigation.navigate).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(navigation.navigate).toHaveBeenCalledWith(Main, { screen: 'Home' })
})

it('reads payloads, badges and permissions', () => {
  // Mocked so that no listener runs and a call would be noticed.
  const emit = vi.spyOn(appEventBus, 'emit').mockReturnValue()
  const onError = vi.fn()
  parseNotificationPayload(ENotificationPushMessageMode.dialog, 'no JSON', onError)
  // An empty text isn't valid JSON either, so both calls end in onError.
  parseNotificationPayload(ENotificationPushMessageMode.page, '', onError)
  expect(onError).toHaveBeenCalledTimes(2)
  expect(emit).not.toHaveBeenCalled()
  expect([undefined, -1, 0, 5, 99, 100].map(formatBadgeNumber)).toEqual(['', '', '', '5', '99', '99+'])
  expect(['granted', 'denied', 'prompt'].map(convertWebPermissionToEnum)).toEqual([
    'granted',
    'denied',
    'default',
  ])
})
