import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { appLocale } from '@shared/locale/appLocale'
import { Input } from '../input/Input'
import { Portal } from '../portal/Portal'
import { Dialog } from './Dialog'

beforeEach(() => {
  vi.useFakeTimers()
  render(
    <RawIntlProvider value={appLocale.intl}>
      <Portal.Container name={Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL} />
    </RawIntlProvider>,
  )
})
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

test('a dialog may be closed before it is drawn; its end is told once, when it is gone', async () => {
  const onClose = vi.fn()
  const dialog = Dialog.show({ title: 'Wait', onClose })
  void dialog.close('first')
  void dialog.close('second')
  await pass(20)
  expect([dialog.isExist(), onClose.mock.calls.length]).toEqual([true, 0])
  await pass(310)
  expect(onClose.mock.calls).toEqual([['first']])
  expect([dialog.isExist(), screen.queryByText('Wait')]).toEqual([false, null])
})

test('a dialog whose layer goes away has ended with it', async () => {
  const onClose = vi.fn()
  await act(async () => void Dialog.show({ title: 'Sure?', onClose }))
  cleanup()
  await pass(300)
  expect(onClose).toHaveBeenCalledTimes(1)
  render(<Portal.Container name={Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL} />)
  expect(screen.queryByText('Sure?')).toBeNull()
})

const description = 'Nobody can recover it.'

test.each([
  ['a text', description],
  ['drawn', <b key="drawn">{description}</b>],
])('a dialog is read out with its description, whatever takes the focus in it: %s', async (_kind, drawn) => {
  const dialog = Dialog.show({ title: 'New passcode', description: drawn })
  await pass(20)
  expect(screen.getByRole('dialog', { name: 'New passcode', description })).toBeTruthy()
  void dialog.close()
  await pass(310)
})

test('the content may bring its own footer, whose button follows the form', async () => {
  const onConfirm = vi.fn()
  await act(async () => {
    Dialog.show({
      onConfirmText: 'Unused',
      renderContent: (
        <Dialog.Form formProps={{ defaultValues: { word: '' } }}>
          <Dialog.FormField name="word" label="Word">
            <Input />
          </Dialog.FormField>
          <Dialog.Footer
            showCancelButton={false}
            onConfirmText="Send"
            onConfirm={({ getForm }) => onConfirm(getForm()?.getValues())}
            confirmButtonProps={{ disabledOn: ({ getForm }) => getForm()?.getValues('word') !== 'yes' }}
          />
        </Dialog.Form>
      ),
    })
  })
  const press = () => act(async () => void fireEvent.click(screen.getByText('Send')))
  expect([screen.queryByText('Unused'), screen.queryByText('Cancel')]).toEqual([null, null])
  await press()
  const word = screen.getByLabelText('Word')
  await act(async () => void fireEvent.keyDown(word, { key: 'Enter' }))
  fireEvent.change(word, { target: { value: 'yes' } })
  await act(async () => void fireEvent.keyDown(word, { key: 'Enter' }))
  expect(onConfirm.mock.calls).toEqual([[{ word: 'yes' }]])
  await pass(700)
})

test('what the confirmation found wrong is gone with the next change, in whichever field', async () => {
  const dialog = await act(async () =>
    Dialog.show({
      title: 'Node',
      renderContent: (
        <Dialog.Form formProps={{ defaultValues: { network: 'one', node: 'a' } }}>
          {['network', 'node'].map((name) => (
            <Dialog.FormField key={name} name={name} label={name} rules={{ required: 'Missing' }}>
              <Input />
            </Dialog.FormField>
          ))}
        </Dialog.Form>
      ),
      onConfirmText: 'Save',
      onConfirm: ({ getForm, preventClose }) => {
        getForm()?.setError('node', { message: 'Other network' })
        preventClose()
      },
    }),
  )
  const press = async () => {
    fireEvent.click(screen.getByText('Save'))
    // The button rests after each press.
    for (const ms of [700, 700, 700]) await pass(ms)
  }
  const write = (name: string, value: string) =>
    act(async () => void fireEvent.change(screen.getByLabelText(name), { target: { value } }))
  for (const name of ['network', 'node']) {
    await press()
    expect(screen.queryByText('Other network')).not.toBeNull()
    await write(name, 'two')
    expect(screen.queryByText('Other network')).toBeNull()
  }
  await write('node', '')
  await press()
  await write('network', 'three')
  expect(screen.queryByText('Missing')).not.toBeNull()
  void dialog.close()
  await pass(700)
})

test('a button whose work ends just when it turns out long can be pressed again', async () => {
  let refuse: () => void = () => undefined
  const onConfirm = vi.fn(
    ({ preventClose }: { preventClose: () => void }) =>
      new Promise<void>((resolve) => {
        refuse = () => {
          preventClose()
          resolve()
        }
      }),
  )
  await act(async () => void Dialog.show({ onConfirmText: 'Bind', onConfirm }))
  const press = () => act(async () => void fireEvent.click(screen.getByText('Bind')))
  await press()
  await act(async () => {
    refuse()
    // Nothing of it is drawn in between.
    await vi.advanceTimersByTimeAsync(500)
  })
  await pass(300)
  await press()
  expect(onConfirm).toHaveBeenCalledTimes(2)
  refuse()
  await pass(1000)
})
