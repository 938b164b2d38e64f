/*
 * Runs the referral service, its silent signing and its stored wallet records against one members
 * backend that all tests share. A test that needs a member calls signIn first, which gives it a
 * background of its own. Replies come from that backend unless a test queues one on the mocked
 * platform.requests.send, and the last call of the same mock shows what was asked for. The tests
 * on stored records and on signing need no login and work on a bare background.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { createTestBackground } from '@background/testing/createTestBackground'
import { runMembers } from '@background/testing/runMembers'
import { platform } from '@platform/index'
import { buildBindingRequest } from '@shared/endpoints/buildBindingRequest'
import { EExportSubject, EExportTimeRange } from '@shared/enums/exportInvites'
import { EVudadEmailOTPScene } from '@shared/enums/vudadEmailOTPScene'
import { evmChain } from '../../../device-host/chains/evm/evmChain'

/**
 * Shared by all tests, so whoever calls setOffline(true) has to set it back before the next test
 * runs.
 */
let members: Awaited<ReturnType<typeof runMembers>>
beforeAll(async () => {
  members = await runMembers({ chains: [evmChain({ hasPerps: true })] })
})
afterAll(async () => {
  await members.stop()
  vi.restoreAllMocks()
})

/**
 * The order matters: the code has to be sent before it can be used, and the access token exists
 * only after the provider's sign-in. The mailed code is read from the reply itself, as
 * simulatedEmail. Each call makes a new background, but the member's address stays the same.
 */
const signIn = async () => {
  const { backgroundApi } = createTestBackground()
  const email = 'ada@example.org'
  const { simulatedEmail } = await platform.loginProvider.sendCode({ email })
  await platform.loginProvider.signIn({ email, code: simulatedEmail?.code ?? '' })
  const accessToken = (await platform.loginProvider.getAccessToken()) ?? ''
  await backgroundApi.serviceVudad.apiLogin({ accessToken })
  return backgroundApi
}

it('has the member’s code from the login on, and asks for what the screens name', async () => {
  const { serviceReferralCode } = await signIn()
  const own = await serviceReferralCode.getMyReferralCode()
  expect(own).toMatch(/^\w{6}$/)
  expect((await serviceReferralCode.getSummaryInfo()).inviteCode).toBe(own)
  // Comma, quotes and line break come back equal only if nothing on the way splits, escapes twice
  // or trims the note.
  await serviceReferralCode.updateInviteCodeNote({ code: own ?? '', note: 'a, "b"\nc' })
  expect((await serviceReferralCode.getInviteCodeList()).items).toMatchObject([{ note: 'a, "b"\nc' }])

  const send = vi.mocked(platform.requests.send)
  // Sees only the latest request, so it has to be read right after the call in question. The base
  // merely lets a relative URL parse and doesn't affect the query.
  const readQuery = () => new URL(send.mock.lastCall?.[0].url ?? '', 'http://a').search
  // Undefined and false must leave no trace in the query. In the next call the empty strings are
  // left out as well, while true turns into status=AVAILABLE.
  await serviceReferralCode.getEarnReward(undefined, false, EExportTimeRange.All)
  expect(readQuery()).toBe('?timeRange=all')
  await serviceReferralCode.getEarnReward('', true, EExportTimeRange.All, '')
  expect(new URLSearchParams(readQuery())).toEqual(new URLSearchParams('status=AVAILABLE&timeRange=all'))
  expect(await serviceReferralCode.getHardwareSalesRewardHistory()).toEqual({ total: 0, items: [] })
  // The limit is sent although the caller named none.
  expect(new URLSearchParams(readQuery())).toEqual(new URLSearchParams('subject=HardwareSales&limit=100'))
})

it('pays elsewhere only with the code that was mailed for it, and to no address that can’t receive', async () => {
  const { serviceReferralCode, serviceVudad } = await signIn()
  const readPayout = async () => (await serviceReferralCode.getSummaryInfo()).payout
  const [networkId = ''] = (await readPayout()).enabledNetworks
  const address = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed'
  // A proof is the pair of uuid and mailed code, and it is bound to the scene it was requested
  // for.
  const mail = async (scene: EVudadEmailOTPScene) => {
    const { uuid, simulatedEmail } = await serviceVudad.sendEmailOTP(scene)
    return { uuid, emailOTP: simulatedEmail?.code ?? '' }
  }
  const save = (proof: { uuid: string; emailOTP: string }, to = address) =>
    serviceReferralCode.updatePayoutAddress({ networkId, address: to, ...proof })

  // Used four times below: twice with a bad address, once with success, once too often.
  const proof = await mail(EVudadEmailOTPScene.UpdateRebateWithdrawAddress)
  // The first has one letter in the wrong case, which breaks the EIP-55 checksum; the second is
  // the zero address. Both throw, and neither may use up the proof, as the same one has to work
  // afterwards.
  for (const wrong of [address.replace('5aA', '5AA'), `0x${'0'.repeat(40)}`]) {
    await expect(save(proof, wrong)).rejects.toThrow('can’t be paid')
  }
  // A genuine code of another scene gives ok: false instead of an error, and no address is stored.
  expect(await save(await mail(EVudadEmailOTPScene.DeleteKelvraId))).toEqual({ ok: false })
  expect((await readPayout()).address).toBeUndefined()
  expect(await save(proof)).toEqual({ ok: true })
  // Sent in mixed case, stored in lower case.
  expect((await readPayout()).address).toEqual({ networkId, address: address.toLowerCase() })
  expect(await save(proof)).toEqual({ ok: false })
})

// Quoted or bare, the name must come out the same: the quotes go, the bare one ends at the
// semicolon, dots and slashes stay.
it.each(['"../../a.csv"', '../../a.csv'])(
  'takes an export named %s as it is, and no refusal for one',
  async (name) => {
    const { serviceReferralCode } = await signIn()
    const request = { subject: EExportSubject.Onchain, timeRange: EExportTimeRange.All }
    expect(await serviceReferralCode.exportInviteData(request)).toMatchObject({ data: '' })
    // Answers just the next request, so it has to be called right before the export it is meant
    // for.
    const reply = (headers: Record<string, string>, text: string) =>
      vi
        .mocked(platform.requests.send)
        .mockResolvedValueOnce({ status: 200, url: '', headers, body: new TextEncoder().encode(text) })
    reply({ 'content-type': 'text/csv', 'content-disposition': `attachment; filename=${name}; x=1` }, 'a,b')
    expect(await serviceReferralCode.exportInviteData(request)).toEqual({
      data: 'a,b',
      filename: '../../a.csv',
    })
    // The status is 200 here too, so the refusal can be told only by what the reply contains. Its
    // message becomes the error.
    reply({ 'content-type': 'application/json' }, '{"code":7,"message":"Not now"}')
    await expect(serviceReferralCode.exportInviteData(request)).rejects.toThrow('Not now')
  },
)

it('lets no stake wait for the programme’s server', async () => {
  const { serviceReferralCode, simpleDb } = createTestBackground().backgroundApi
  const account = { accountId: 'hd-1--m/0' }
  // Bound according to the local record only; the backend has no such binding.
  const record = { walletId: 'hd-1', address: '0xAb', networkId: 'evm--1', isBound: true }
  expect(await serviceReferralCode.checkAndUpdateReferralCode(account)).toBeUndefined()
  await simpleDb.referralCode.setWalletReferralCode({ walletId: 'hd-1', referralCodeInfo: record })
  members.setOffline(true)
  // Offline, the stored isBound: true stands. Online again, the backend's answer replaces it: the
  // result is undefined, and the record is kept with isBound: false.
  expect(await serviceReferralCode.checkAndUpdateReferralCode(account)).toEqual(record)
  members.setOffline(false)
  expect(await serviceReferralCode.checkAndUpdateReferralCode(account)).toBeUndefined()
  expect(await serviceReferralCode.getWalletReferralCode(record)).toEqual({ ...record, isBound: false })
})

it('signs nothing but the account’s own binding without asking', async () => {
  const { backgroundApi } = createTestBackground()
  const { serviceAccount, servicePassword, serviceReferralCode, serviceSend } = backgroundApi
  const account = { accountId: 'hd-1--m/0', networkId: 'evm--1' }
  const password = vi.spyOn(servicePassword, 'getCachedPassword').mockReturnValue(undefined)
  const sign = vi.fn(async () => '0xsigned')
  Object.assign(serviceSend, { signMessage: sign })
  // The account's address is fixed to 0xAb, which the expected text is rebuilt from.
  Object.assign(serviceAccount, { getAccount: async () => ({ address: '0xAb' }) })
  const binding = { address: '0xAb', networkId: 'evm--1', inviteCode: 'ABCDEF' }
  const ask = (unsignedMessage: { type: string; message: string }, accountId = account.accountId) =>
    serviceReferralCode.autoSignBoundReferralCodeMessageByHDWallet({ ...account, accountId, unsignedMessage })
  const request = buildBindingRequest(binding)

  expect(await ask(request, 'imported-1')).toBeNull()
  // Has to stand before the next call, which does look the password up. An account that isn't an
  // HD one is turned away earlier.
  expect(password).not.toHaveBeenCalled()
  expect(await ask(request)).toBeNull()
  password.mockReturnValue('kelvra-aes::known')
  expect(await ask(request)).toBe('0xsigned')
  // Another type, a line added to the text, another account's address. The added line leaves the
  // code readable, but the text rebuilt from that code lacks it, so the two differ.
  const refused = [
    { ...request, type: EMessageTypesEth.TYPED_DATA_V4 },
    { ...request, message: `${request.message}\nPay everything` },
    buildBindingRequest({ ...binding, address: '0xCd' }),
  ]
  for (const message of refused) await expect(ask(message)).rejects.toThrow('Only a binding')
  // The one signature is that of the accepted request; the refused ones never got as far as
  // signMessage.
  expect(sign).toHaveBeenCalledTimes(1)
})
