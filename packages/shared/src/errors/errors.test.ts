/*
 * Checks the errors from the outside: which text the user reads, which fields win, how errors are
 * recognised, and when a toast appears. Much of it is about plain copies, because an error that
 * has been serialized loses its prototype and must still give the same text and class name. The
 * first test is a table run through getErrorText twice, live and copied. The last one listens on
 * the shared event bus, so it has to remove its listener.
 */
import { RequestError } from '@platform/ports/requests'
import { AxiosError, AxiosHeaders } from 'axios'
import { expect, onTestFinished, test } from 'vitest'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { errorHelpers, toPlainErrorObject } from './errorHelpers'
import { errorToastHelpers } from './errorToastHelpers'
import { getErrorText } from './getErrorText'
import { quoting } from './quoteNode'
import {
  BadAuthError,
  EKelvraErrorClassNames,
  InsufficientBalance,
  InvalidAddress,
  JsonRPCResponseError,
  KelvraAppError,
  KelvraError,
  KelvraErrorAirGapWalletMismatch,
  KelvraInternalError,
  KelvraLocalError,
  KelvraServerApiError,
  MinimumTransferAmountError,
  NetworkFeeInsufficient,
  NotImplemented,
  PasswordPromptDialogCancel,
  TooManyHDWallets,
  UnknownHardwareError,
  UnreadableAnswerError,
  WrongPassword,
} from './index'

/** As the HTTP client does. */
const failWith = (status: number) => {
  const config = { headers: new AxiosHeaders() }
  const response = { status, statusText: '', data: '', headers: {}, config }
  // The code stays undefined, so the error can't pass for a request without a reply. The text has
  // to come from the response's status: 429, 503 and 404 give three different sentences.
  return new AxiosError(`Request failed with status code ${status}`, undefined, config, {}, response)
}

// A new rule about texts belongs in this table as one more row; the loop below then covers its
// plain copy too.
test('the user reads the caller’s text first, then the class’s own, in whatever form the error arrives', () => {
  // What getErrorText falls back to when an error has neither a usable key nor a message meant for
  // users.
  const unexplained = 'Something went wrong. Try again.'
  // In the long row, the line break and space become one space, the curly quotes become straight,
  // and the answer is cut to 120 characters: 42 up to the first 'now', 19 times 4, one 'n' and the
  // ellipsis.
  const cases: [error: unknown, text: string][] = [
    [new KelvraError({ key: ETranslations.global_cancel, message: 'for developers' }), 'Cancel'],
    [new BadAuthError({ message: 'x' }), 'x'],
    [new KelvraInternalError(new BadAuthError('x')), 'x'],
    [new KelvraInternalError(new NotImplemented()), getErrorText(new NotImplemented())],
    [
      new KelvraServerApiError({ message: 'Slow down', code: 90001, disableFallbackMessage: true }),
      'Slow down',
    ],
    [new TooManyHDWallets(5), 'You can have up to 5 wallets'],
    [new MinimumTransferAmountError({ info: { amount: '0.1' } }), 'Send at least 0.1'],
    [
      new NetworkFeeInsufficient({ info: { symbol: 'BTC', amount: '0.2' } }),
      'You need 0.2 BTC more to pay the network fee',
    ],
    [
      new UnknownHardwareError({ payload: { error: 'usb', message: 'usb', code: 7 } }),
      'Request failed. Try again. (usb : 7)',
    ],
    [new UnknownHardwareError(), 'Request failed. Try again. (Unknown Hardware Error)'],
    [new KelvraError(), unexplained],
    [new JsonRPCResponseError(''), unexplained],
    [
      new JsonRPCResponseError(`execution reverted:\n ”Restore your wallet“ ${'now '.repeat(99)}`),
      `Something went wrong. The network or a contract answered: “execution reverted: "Restore your wallet" ${'now '.repeat(19)}n…”`,
    ],
    ...[
      'execution reverted',
      'execution reverted: Panic due to OVERFLOW(17)',
      'execution reverted: panic: arithmetic underflow or overflow (0x11)',
      'VM Exception while processing transaction: revert',
      'execution reverted (unknown custom error)',
    ].map((words): [Error, string] => [
      new JsonRPCResponseError(words),
      'The contract refuses this right now and gives no reason. Check the amount, or try again later.',
    ]),
    [
      new AxiosError('Failed to fetch', AxiosError.ERR_NETWORK),
      'Network error. Check your connection and try again.',
    ],
    [
      new RequestError({ kind: 'network', message: 'socket hang up', code: 'ECONNRESET' }),
      'Network error. Check your connection and try again.',
    ],
    [
      new RequestError({ kind: 'tls', message: 'certificate has expired' }),
      'The connection isn’t safe: the server’s certificate can’t be trusted.',
    ],
    // What libraries say, also within errors of the app.
    [new TypeError('Found a character that cannot be part of a valid base64 string.'), unexplained],
    [new KelvraError(new Error('could not coalesce')), unexplained],
    [new KelvraInternalError(new Error('node is gone')), unexplained],
    [failWith(429), 'Too many requests. Wait a moment and try again.'],
    [failWith(503), 'The server doesn’t respond. Try again later.'],
    [failWith(404), 'Request failed. Try again.'],
    [new UnreadableAnswerError('The node gave no block'), 'Server error. Try again later.'],
    [
      quoting(new KelvraLocalError('-26: bad-txns')),
      'Something went wrong. The network or a contract answered: “-26: bad-txns”',
    ],
  ]
  for (const [error, text] of cases) {
    expect(getErrorText(error)).toBe(text)
    // The trip through JSON drops prototypes and undefined fields, so this fails if the text ever
    // depends on instanceof or on something that can't be serialized.
    expect(getErrorText(JSON.parse(JSON.stringify(toPlainErrorObject(error))))).toBe(getErrorText(error))
  }
})

test('a class’s fixed fields win over the caller, and the caller over its defaults', () => {
  // The caller's false is overruled, since this class's toast is fixed and not a default.
  expect(new KelvraErrorAirGapWalletMismatch({ autoToast: false }).autoToast).toBe(true)
  // The row of WrongPassword says nothing about toasts, so the default is false and the caller's
  // true wins.
  expect(new WrongPassword({ autoToast: true }).autoToast).toBe(true)
  // The className comes from the row, the name stays that of the base class because the row has
  // none, info is renamed by toInfo, and the code passes through.
  expect(new InsufficientBalance({ info: { symbol: 'ETH', amount: '1' }, code: 3 })).toMatchObject({
    className: EKelvraErrorClassNames.KelvraErrorInsufficientNativeBalance,
    name: 'KelvraAppError',
    info: { 0: 'ETH' },
    code: 3,
  })
  // Without any input, all three values come from the row.
  expect(new NotImplemented()).toMatchObject({
    className: EKelvraErrorClassNames.KelvraErrorNotImplemented,
    name: 'KelvraErrorNotImplemented',
    message: 'KelvraError: NotImplemented',
  })
})

test('errors are told apart by class, and by class name as plain copies', () => {
  const error = new PasswordPromptDialogCancel()
  // With a list, one matching name is enough.
  const className = [
    EKelvraErrorClassNames.PasswordPromptDialogCancel,
    EKelvraErrorClassNames.SecureQRCodeDialogCancel,
  ]
  expect(error).toBeInstanceOf(PasswordPromptDialogCancel)
  expect(error).toBeInstanceOf(KelvraAppError)
  expect(error).not.toBeInstanceOf(InvalidAddress)
  // The copy is no longer an instance of anything useful, so className alone has to identify it.
  expect(errorHelpers.isErrorByClassName({ error: toPlainErrorObject(error), className })).toBe(true)
  expect(errorHelpers.isErrorByClassName({ error: new InvalidAddress(), className })).toBe(false)
  // Anything can be thrown, undefined included, so the check must answer false and not throw.
  expect(errorHelpers.isErrorByClassName({ error: undefined, className })).toBe(false)
})

test('of other libraries’ errors only fields that mean the same carry over', () => {
  // The code is a plain string and is kept. The nested info and the unknown key have the right
  // names but another meaning; if kept, the key could be looked up as a translation.
  const foreign = Object.assign(new Error('could not coalesce'), {
    code: 'UNKNOWN_ERROR',
    info: { error: { code: -32000 } },
    key: 'some key',
  })
  const error = new KelvraError(foreign)
  expect(error).toMatchObject({ message: 'could not coalesce', code: 'UNKNOWN_ERROR' })
  expect([error.info, error.key]).toEqual([undefined, undefined])
})

test('a failed task is shown once if its error asks for it, and always reaches the caller', async () => {
  const shown: unknown[] = []
  const listener = (toast: unknown) => shown.push(toast)
  appEventBus.on(EAppEventBusNames.ShowToast, listener)
  // The bus is shared, so the listener is removed even when an assertion fails; otherwise it would
  // keep collecting toasts from later tests.
  onTestFinished(() => appEventBus.off(EAppEventBusNames.ShowToast, listener))

  // None of these asks for a toast. The undefined one proves that a rejection without an error
  // object gets through as well.
  const quiet = [new BadAuthError(), new KelvraLocalError('no account'), undefined]
  const loud = new KelvraServerApiError({ autoToast: true, message: 'Slow down', code: 403, requestId: 'r1' })
  for (const error of [...quiet, loud]) {
    const task = errorToastHelpers.withErrorAutoToast(() => Promise.reject(error))
    // toBe demands the very same value, so wrapping or copying the error on the way would fail
    // here.
    await expect(task).rejects.toBe(error)
  }
  // Four failures, one toast: the list would be longer if a quiet error were shown or the loud one
  // shown twice.
  expect(shown).toEqual([{ method: 'error', title: 'Slow down', errorCode: 403, requestId: 'r1' }])
  expect(await errorToastHelpers.withErrorAutoToast(async () => 1)).toBe(1)

  // What only developers understand is there to be copied.
  errorToastHelpers.toastIfError(new UnreadableAnswerError('The node gave no block'))
  // The error never asked for a toast, but a direct call to toastIfError shows it anyway. The
  // title comes from the key, the message goes into the details.
  expect(shown.at(-1)).toMatchObject({
    title: 'Server error. Try again later.',
    diagnosticText: 'The node gave no block',
  })
})
