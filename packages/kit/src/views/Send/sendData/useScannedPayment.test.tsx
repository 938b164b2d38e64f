/*
 * Feeds a series of codes to the hook and compares the amount left in the form with what the last
 * recipient should get. The form is real, while the background and the setters for origin and
 * typing are stubs, so the chosen token stays Ether throughout. The codes run one by one, since
 * the hook remembers between them which amount a code filled in.
 */
import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useForm } from '@components/index'
import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { QRCodeResult } from '@shared/types/qrCode'
import type { SendFormValues } from './SendFormValues'
import { useScannedPayment } from './useScannedPayment'

afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

const network = presetNetworksMap.eth
const token = { address: '', decimals: 18, isNative: true, name: 'Ether', symbol: 'ETH' }
/**
 * By default the token address equals the recipient's, and a request can override any of these
 * fields.
 */
const ask = (address: string, request: object = {}): QRCodeResult => ({
  type: EQRCodeHandlerType.ETHEREUM,
  data: { address, tokenAddress: address, id: '1', network, ...request },
  raw: address,
})
const plainAddress: QRCodeResult = { type: EQRCodeHandlerType.UNKNOWN, data: 'c', raw: 'c' }

/** Scans one code after the other into a form, and tells the amount that stands there at the end. */
async function scan({ typed = '', codes }: { typed?: string; codes: QRCodeResult[] }): Promise<string> {
  vi.spyOn(backgroundApiProxy, 'callBackground').mockResolvedValue(undefined)
  const { result } = renderHook(() => {
    const form = useForm<SendFormValues>({
      defaultValues: {
        accountId: 'me',
        networkId: network.id,
        to: { raw: '', pending: false },
        amount: typed,
        nftAmount: '1',
        memo: '',
        paymentId: '',
        note: '',
        txMessage: '',
      },
    })
    const setAmount = (amount: string) => form.setValue('amount', amount)
    const send = { form, token, setAmount, setOrigin: vi.fn(), setTyping: vi.fn() }
    return { form, fillIn: useScannedPayment(send) }
  })
  for (const code of codes) {
    // The data of a plain address is a string, so its raw text is taken.
    const raw = typeof code.data === 'object' && 'address' in code.data ? code.data.address : code.raw
    await act(async () => {
      // The recipient has to stand in the form first: after loading, the hook drops a payment
      // whose address differs from it.
      result.current.form.setValue('to', { raw: raw ?? '', pending: true })
      await result.current.fillIn(code)
    })
  }
  return result.current.form.getValues('amount')
}

/**
 * With 18 decimals, 1000000000000000000 of the smallest unit is 1 Ether, hence the '1' expected
 * below.
 */
const one = ask('a', { value: '1000000000000000000' })

it.each([
  ['what the code asks for', { codes: [one] }, '1'],
  ['what was typed, if the code leaves it open', { typed: '2', codes: [ask('b')] }, '2'],
  ['nothing that another recipient asked for', { codes: [one, ask('b')] }, ''],
  ['nothing of it for a plain address either', { codes: [one, plainAddress] }, ''],
  [
    'nothing when another token is asked for that is unknown',
    { typed: '2', codes: [ask('b', { tokenAddress: '0xdead', uint256: '5' })] },
    '',
  ],
])('sends %s', async (_name, codes, amount) => {
  expect(await scan(codes)).toBe(amount)
})
