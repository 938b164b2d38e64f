/*
 * Sends links through handleDeepLinkUrl and watches where they lead, by spying on the root
 * navigation and the dialog. The tests cover three things that can hold a link back: a locked app,
 * a question to the user and an unfinished onboarding. An invitation is kept in the last case, and
 * openWaitingInvitation opens it later.
 */
import { NavigationContainer } from '@react-navigation/native'
import { renderHook } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { passwordAtom, passwordPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, rootNavigationRef } from '@components/index'
import { openOwnLink } from '@kit/hooks/scanQrCode/openOwnLink'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { handleDeepLinkUrl } from './handleDeepLinkUrl'
import { openWaitingInvitation } from './openInvitation'

// The atoms outlive a test: a password left set could keep the links of the next one waiting for
// an unlock.
afterEach(async () => {
  vi.restoreAllMocks()
  await passwordAtom.set(JOTAI_RESET)
  await passwordPersistAtom.set(JOTAI_RESET)
})

test('an opened link waits until the app is unlocked, and others lead nowhere', async () => {
  const navigate = vi.spyOn(rootNavigationRef, 'navigate').mockImplementation(() => undefined)
  await passwordPersistAtom.set((state) => ({ ...state, isPasswordSet: true }))
  // Not awaited here, because it settles only after the unlock below.
  const opening = handleDeepLinkUrl({ url: 'kelvra-wallet://url_account?networkId=evm--1&address=0xa' })
  // This link lacks the address and the next has a foreign scheme. Both can be awaited while the
  // app is locked, since they are dropped without waiting.
  await handleDeepLinkUrl({ url: 'kelvra-wallet://url_account?networkId=evm--1' })
  await handleDeepLinkUrl({ url: 'https://site.org/url_account?networkId=evm--1&address=0xa' })
  expect(navigate).not.toHaveBeenCalled()
  await backgroundApiProxy.servicePassword.unLockApp()
  await opening
  expect(navigate).toHaveBeenCalledOnce()
  expect(JSON.stringify(navigate.mock.lastCall)).toContain('{"networkId":"evm--1","address":"0xa"}')
  // The app is unlocked by now, so this one navigates at once, with coinGeckoId passed on as
  // token.
  await handleDeepLinkUrl({ url: 'kelvra-wallet://market_detail?coinGeckoId=gold' })
  expect(JSON.stringify(navigate.mock.lastCall)).toContain('{"token":"gold"}')
})

test('a link that pairs with another device asks first, also from a code: anybody can make one', async () => {
  const navigate = vi.spyOn(rootNavigationRef, 'navigate').mockImplementation(() => undefined)
  // The dialog stays open and nobody answers it, so any navigation would have happened without
  // consent.
  const show = vi.spyOn(Dialog, 'show').mockReturnValue({
    close: async () => undefined,
    getForm: () => undefined,
    isExist: () => true,
  })
  const url = 'kelvra-wallet://cross_device_transfer/?code=A1'
  await handleDeepLinkUrl({ url })
  const { result: navigation } = renderHook(() => useAppNavigation(), { wrapper: NavigationContainer })
  const data = { code: 'A1' }
  await openOwnLink({ type: EQRCodeHandlerType.VUDAD_TRANSFER, data, raw: url }, navigation.current)
  // Once for the opened link and once for the scanned code.
  expect(show).toHaveBeenCalledTimes(2)
  expect(navigate).not.toHaveBeenCalled()
})

test('a friend’s code waits for a wallet, is shown once, and is a code', async () => {
  let isOnboardingDone = false
  // Bound before the spy is set, so that other calls reach the real method; looked up inside the
  // mock, it would call itself without end.
  const call = backgroundApiProxy.callBackground.bind(backgroundApiProxy)
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, ...args) =>
    name === 'serviceOnboarding.isOnboardingDone' ? { isOnboardingDone } : call(name, ...args),
  )
  // No navigator is mounted in this test, so readiness has to be faked.
  vi.spyOn(rootNavigationRef, 'isReady').mockReturnValue(true)
  const dispatch = vi.spyOn(rootNavigationRef, 'dispatch').mockImplementation(() => undefined)
  await handleDeepLinkUrl({ url: 'kelvra-wallet://invite_share?code=AB12CD&page=perps' })
  // Text with spaces is not taken as a code, and it doesn't displace AB12CD, which is still the
  // one opened below.
  await handleDeepLinkUrl({ url: 'kelvra-wallet://invited_by_friend?code=Call%20this%20number' })
  expect(dispatch).not.toHaveBeenCalled()
  isOnboardingDone = true
  // Two calls at once must lead to one page, so the first has to claim the code before the second
  // can use it.
  await Promise.all([openWaitingInvitation(), openWaitingInvitation()])
  expect(dispatch).toHaveBeenCalledOnce()
  expect(JSON.stringify(dispatch.mock.lastCall)).toContain(
    '{"screen":"InvitedByFriend","params":{"code":"AB12CD"}}',
  )
})
