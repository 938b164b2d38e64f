import { expect, test, vi } from 'vitest'
import { confirmDialog } from './confirmDialog'
import type { DialogFooterProps } from './dialogTypes'

test.each<[string, DialogFooterProps['onConfirm'], unknown[]]>([
  ['without a handler', undefined, [{ flag: 'confirm' }]],
  ['whatever the handler answers', () => false, [{ flag: 'confirm' }]],
  ['with what the handler closes it with', (dialog) => dialog.close('own'), ['own']],
  ['not when the handler keeps it', (dialog) => dialog.preventClose(), []],
  [
    'not for a failure after that',
    (dialog) => {
      dialog.preventClose()
      throw new Error('too late')
    },
    [],
  ],
])('a confirmed dialog closes %s', async (_, onConfirm, extras) => {
  const close = vi.fn(async () => undefined)
  await confirmDialog({ dialog: { close, getForm: () => undefined, isExist: () => true }, onConfirm })
  expect(close.mock.calls.flat()).toEqual(extras)
})

test('a dialog whose confirmation fails stays open, and the failure is passed on', async () => {
  const close = vi.fn(async () => undefined)
  const onConfirm = async () => {
    throw new Error('no connection')
  }
  const dialog = { close, getForm: () => undefined, isExist: () => true }
  await expect(confirmDialog({ dialog, onConfirm })).rejects.toThrow('no connection')
  expect(close).not.toHaveBeenCalled()
})
