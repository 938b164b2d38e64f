import { CommonActions } from '@react-navigation/native'
import { act, cleanup, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { dappPagePauses } from '@background/services/dapp/requests/dappPageOpener'
import {
  type ClosePage,
  NavigationContainer,
  rootNavigationRef,
  RootModalNavigator,
  RootStackNavigator,
} from '@components/index'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { EMessageTypesEth, EMessageTypesTon } from '@shared/enums/messageTypes'
import { wait } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { EDAppConnectionModal, EModalRoutes, EModalSignatureConfirmRoutes, ERootRoutes } from '@shared/routes'
import type { HostSecurity } from '@shared/types/hostSecurity'
import { DAppRequestFooter } from './DAppRequestFooter'
import { DAppRequestedDappList } from './DAppRequestedDappList'
import { DAppRequestLayout } from './DAppRequestLayout'
import { DappOpenModalPage } from './DappOpenModalPage'
import { useDappApproveAction } from './useDappApproveAction'
import { useRiskDetection } from './useRiskDetection'
import { withDappRequest, type DappPageRequest } from './withDappRequest'

const { backgroundApi } = backgroundApiProxy
const origin = 'https://site.example'

const unknownSite: HostSecurity = {
  host: origin,
  level: EHostSecurityLevel.Unknown,
  attackTypes: [],
  phishingSite: false,
  alert: '',
  projectName: '',
  checkSources: [],
  createdAt: '',
  dapp: { name: '', logo: '', description: { text: '' }, tags: [], origins: [] },
}
const answerCheck = (level: EHostSecurityLevel) =>
  answerServerCalls(backgroundApi, { checkHost: () => ({ ...unknownSite, level }) })

function TestPage({ request: { $sourceInfo, text } }: { request: DappPageRequest<{ text: string }> }) {
  const dappApprove = useDappApproveAction($sourceInfo)
  const risk = useRiskDetection($sourceInfo)
  return (
    <DappOpenModalPage dappApprove={dappApprove}>
      <DAppRequestLayout title={text} origin={$sourceInfo.origin}>
        {null}
      </DAppRequestLayout>
      <DAppRequestFooter
        {...risk.footer}
        onConfirm={(close: ClosePage) => dappApprove.resolve({ result: text, close })}
      />
    </DappOpenModalPage>
  )
}

const { ConnectionModal, ConnectionList, MakeInvoice } = EDAppConnectionModal
const { TxConfirm, MessageConfirm } = EModalSignatureConfirmRoutes
const CoveringPage = () => <p>In front</p>
/** Its code is still on its way. */
const LoadingPage = () => <p>Loading</p>
const modals = [
  {
    name: EModalRoutes.DAppConnectionModal,
    children: [
      { name: ConnectionModal, component: withDappRequest(TestPage) },
      { name: ConnectionList, component: CoveringPage },
      { name: MakeInvoice, component: LoadingPage },
      { name: TxConfirm, component: CoveringPage },
      { name: MessageConfirm, component: CoveringPage },
    ],
  },
]
const HomePage = () => <p>Home</p>
const Modals = () => <RootModalNavigator config={modals} />
const config = [
  { name: ERootRoutes.Main, component: HomePage, initialRoute: true },
  {
    name: ERootRoutes.Modal,
    component: Modals,
    type: 'modal' as const,
  },
]

beforeEach(() => {
  Object.assign(dappPagePauses, { beforeOpening: 0, betweenLooks: 0 })
  answerCheck(EHostSecurityLevel.Unknown)
  render(
    <RawIntlProvider value={appLocale.intl}>
      <NavigationContainer>
        <RootStackNavigator config={config} />
      </NavigationContainer>
    </RawIntlProvider>,
  )
})
afterEach(cleanup)

/** Hears what the site hears. */
function ask(text: string, signal?: AbortSignal, page: string = ConnectionModal) {
  const heard = vi.fn()
  void backgroundApi.serviceDApp
    .openModal({
      request: { origin, scope: 'ethereum', data: { method: 'test' }, signal },
      screens: [EModalRoutes.DAppConnectionModal, page],
      params: { text },
    })
    .then(heard, ({ code }: { code: number }) => heard(code))
  return heard
}

const gone = Object.assign(new Error('Gone'), { code: 4900 })
const getButton = (name: string) => screen.findByRole('button', { name })

it.each<[how: string, answer: unknown, act: (leaving: AbortController) => unknown]>([
  [
    'approves, once the page has stood there a moment without a tap',
    'one',
    async () => {
      const button = await getButton('Approve')
      for (let tap = 0; tap < 8; tap++) {
        fireEvent.pointerDown(button)
        fireEvent.click(button)
        await wait(100)
      }
      expect(button.getAttribute('aria-disabled')).toBe('true')
      await waitFor(() => expect(button.getAttribute('aria-disabled')).toBeNull(), { timeout: 10_000 })
      fireEvent.click(button)
    },
  ],
  [
    'presses too early, and once more right after that',
    'one',
    async () => {
      const button = await getButton('Approve')
      for (let tap = 0; tap < 2; tap++) {
        fireEvent.pointerDown(button)
        fireEvent.click(button)
        await wait(650)
      }
    },
  ],
  ['refuses', 4001, async () => fireEvent.click(await getButton('Cancel'))],
  ['goes back', 4001, () => act(async () => rootNavigationRef.goBack())],
  ['closes the tab', 4900, (leaving) => leaving.abort(gone)],
])('a site has its answer when the user %s', async (_how, answer, end) => {
  const leaving = new AbortController()
  const heard = ask('one', leaving.signal)
  await screen.findByRole('group', { name: 'one' })
  await end(leaving)
  await waitFor(() => expect(heard).toHaveBeenCalledExactlyOnceWith(answer))
  await waitFor(() => expect(screen.queryByText('one')).toBeNull())
})

it('refuses for who leaves before the page is there, and the next request has its turn', async () => {
  const first = ask('one', undefined, MakeInvoice)
  await screen.findByText('Loading')
  await act(async () => rootNavigationRef.goBack())
  await waitFor(() => expect(first).toHaveBeenCalledExactlyOnceWith(4001))
  ask('two')
  await screen.findByText('two')
  fireEvent.click(await getButton('Cancel'))
  await waitFor(() => expect(screen.queryByText('two')).toBeNull())
})

it.each([TxConfirm, MessageConfirm])('never comes over what the user confirms in %s', async (name) => {
  const target = { screen: EModalRoutes.DAppConnectionModal, params: { screen: name } }
  await act(async () => rootNavigationRef.dispatch(CommonActions.navigate(ERootRoutes.Modal, target)))
  ask('one')
  await act(() => wait(100))
  expect(screen.queryByText('one')).toBeNull()
  await act(async () => rootNavigationRef.goBack())
  await screen.findByText('one')
  fireEvent.click(await getButton('Cancel'))
  await waitFor(() => expect(screen.queryByText('one')).toBeNull())
})

it('closes a covered page whose request has ended, and gives the next one a page of its own', async () => {
  const leaving = new AbortController()
  const first = ask('one', leaving.signal)
  await screen.findByText('one')
  const target = { screen: EModalRoutes.DAppConnectionModal, params: { screen: ConnectionList } }
  await act(async () => rootNavigationRef.dispatch(CommonActions.navigate(ERootRoutes.Modal, target)))
  await act(async () => leaving.abort(gone))
  expect(first).toHaveBeenCalledExactlyOnceWith(4900)
  await act(async () => rootNavigationRef.goBack())
  await waitFor(() => expect(screen.queryByText('one')).toBeNull())

  const second = ask('two')
  await screen.findByText('two')
  const params = rootNavigationRef.getCurrentRoute()?.params
  fireEvent.click(await getButton('Cancel'))
  await waitFor(() => expect(second).toHaveBeenCalledExactlyOnceWith(4001))
  // As the browser's way forward does.
  const again = { ...target, params: { screen: ConnectionModal, params } }
  await act(async () => rootNavigationRef.dispatch(CommonActions.navigate(ERootRoutes.Modal, again)))
  await waitFor(() => expect(rootNavigationRef.getCurrentRoute()?.name).toBe(ERootRoutes.Main))
  expect(screen.queryByText('two')).toBeNull()
})

const { High, Medium, Security, Unknown } = EHostSecurityLevel
const { ETH_SIGN, PERSONAL_SIGN, TYPED_DATA_V1, TYPED_DATA_V4 } = EMessageTypesEth
const typedData = (primaryType: string, chainId = 1, types = {}) =>
  JSON.stringify({ primaryType, domain: { chainId }, types })
const uint = (name: string) => ({ name, type: 'uint256' })
const address = (name: string) => ({ name, type: 'address' })
const bytes = (name: string) => ({ name, type: 'bytes' })

it.each<[type: string, message: string, level: EHostSecurityLevel, before: boolean, after: boolean]>([
  [ETH_SIGN, '0x12', Security, true, true],
  [TYPED_DATA_V4, typedData('PermitSingle'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('PermitWitnessTransferFrom'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('TransferWithAuthorization'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('PermitSingle'), Security, false, false],
  [TYPED_DATA_V4, typedData('OrderComponents'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('OrderComponents'), Security, false, false],
  [TYPED_DATA_V4, typedData('MakerOrder'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('Root'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('OrderERC20'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('SponsoredCallERC2771'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('SwapIntent'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('Transfer'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('SignedBatchedCall'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('SafeTx'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('DelegationWithSig'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('Authorization'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('Agent'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('Transaction'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('BurnIntentSet', 1, { BurnIntent: [] }), Unknown, false, true],
  [TYPED_DATA_V4, typedData('Compact', 1, { Compact: [uint('amount')] }), Unknown, false, true],
  [TYPED_DATA_V4, typedData('SetMasterContractApproval'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('AddOrderlyKey'), Unknown, false, true],
  [TYPED_DATA_V4, typedData('Cast', 1, { Action: [address('target'), bytes('data')] }), Unknown, false, true],
  [TYPED_DATA_V4, typedData('Kernel', 1, { Kernel: [bytes('hash')] }), Unknown, false, true],
  [TYPED_DATA_V4, typedData('Attest', 1, { Attest: [address('by'), bytes('data')] }), Unknown, false, false],
  [TYPED_DATA_V4, typedData('Login', 1, { Login: [bytes('nonce')] }), Unknown, false, false],
  [TYPED_DATA_V4, typedData('Vote', 1, { Vote: [uint('proposal')] }), Unknown, false, false],
  [TYPED_DATA_V4, typedData('permitSingle'), Unknown, false, false],
  [TYPED_DATA_V4, typedData('Mail', 5), Security, true, true],
  [TYPED_DATA_V4, 'Permit', Unknown, false, false],
  [TYPED_DATA_V1, typedData('Permit'), Unknown, false, false],
  [PERSONAL_SIGN, `0x${'ab'.repeat(32)}`, Unknown, false, true],
  [PERSONAL_SIGN, `0x${'61'.repeat(32)}`, Unknown, false, false],
  [PERSONAL_SIGN, 'é'.repeat(16), Unknown, false, true],
  [PERSONAL_SIGN, 'k7}Qz~w;R$0bX(u@Vd%1^tM&f[G|8pJ#', Unknown, false, true],
  [PERSONAL_SIGN, 'Welcome to shop.example, user_7!', Unknown, false, false],
  [EMessageTypesTon.SIGN_DATA, 'b5ee9c72', Unknown, false, true],
  [PERSONAL_SIGN, 'Hello', Medium, false, true],
  [PERSONAL_SIGN, 'Hello', High, false, true],
  [PERSONAL_SIGN, 'Hello', Unknown, false, false],
])('%s of %s on a site of level "%s" needs a tick: %s, and %s after the check', async (...row) => {
  const [type, message, level, before, after] = row
  answerCheck(level)
  const request = {
    origin: `https://${level}.example`,
    networkId: 'evm--1',
    unsignedMessage: { type, message },
  }
  const { result } = renderHook(() => useRiskDetection(request))
  expect(result.current).toMatchObject({ showContinueOperate: before, continueOperate: !before })
  await waitFor(() => expect(result.current.riskLevel).toBe(level))
  await act(async () => undefined)
  expect(result.current).toMatchObject({ showContinueOperate: after, continueOperate: !after })
  act(() => result.current.setContinueOperate(true))
  expect(result.current.continueOperate).toBe(true)
})

it('takes a tick for the warnings that it stood beneath, and not for what the check of the site adds', async () => {
  const request = {
    origin: 'https://slow.example',
    networkId: 'evm--1',
    unsignedMessage: { type: TYPED_DATA_V4, message: typedData('Permit', 5) },
  }
  const { result } = renderHook(() => useRiskDetection(request))
  act(() => result.current.setContinueOperate(true))
  expect(result.current).toMatchObject({ mayPay: false, continueOperate: true })
  await waitFor(() => expect(result.current.mayPay).toBe(true))
  expect(result.current.continueOperate).toBe(false)
})

it.each([
  ['whose name nobody knows', { peerCheck: 'unknown' }, true],
  ['that is known', { peerCheck: 'confirmed' }, false],
  ['beneath the one that it leads to', { peerCheck: 'confirmed', isSignInAbove: true }, true],
] as const)('a sign-in asked for by a site %s needs a tick or not', async (_, asking, isRisky) => {
  const unsignedMessage = { type: PERSONAL_SIGN, message: 'Hello' }
  const { result } = renderHook(() =>
    useRiskDetection({ origin, unsignedMessage, isSignIn: true, ...asking }),
  )
  await waitFor(() => expect(result.current.footer.isChecking).toBe(false))
  expect(result.current.showContinueOperate).toBe(isRisky)
})

it('names those who list a site, and says nothing where nobody does', () => {
  const show = (names: string[]) =>
    render(
      <RawIntlProvider value={appLocale.intl}>
        <DAppRequestedDappList origins={names.map((name) => ({ name, logo: '' }))} updatedAt="today" />
      </RawIntlProvider>,
    ).container
  expect(show([]).textContent).toBe('')
  expect(show(['One', 'Two']).textContent).toContain('Last verified: today')
  expect(screen.getAllByRole('img').map((chip) => chip.getAttribute('aria-label'))).toEqual(['One', 'Two'])
})
