/*
 * Opens dialogs of several kinds from a row of buttons: confirmation, removal, form, nested and
 * loading. Each opener is a plain function that calls Dialog directly, so the story itself holds
 * no state and renders no dialog. Code inside a dialog reaches it through the context hook, and
 * code outside through the returned instance.
 */
import { wait } from '@shared/helpers/timingHelpers'
import { Button } from '../../button/Button'
import { Dialog } from '../../dialog/Dialog'
import { useDialogInstance } from '../../dialog/DialogContext'
import { Input } from '../../input/Input'
import { Toast } from '../../toast/Toast'
import { XStack } from '../../primitives/stacks'

const openConfirm = () =>
  Dialog.confirm({
    icon: 'ErrorOutline',
    tone: 'warning',
    title: 'This address is new',
    description: 'You haven’t sent anything to it before. Check it once more.',
    onConfirmText: 'Continue',
  })

const openRemoval = () =>
  Dialog.show({
    icon: 'DeleteOutline',
    tone: 'destructive',
    title: 'Remove wallet?',
    description: 'Without its recovery phrase you can’t get it back. Make sure that you have a backup.',
    onConfirmText: 'Remove',
    // Returns the promise from wait, which gives the dialog something to wait for, as a real
    // removal would.
    onConfirm: () => wait(1500),
  })

const openForm = () =>
  Dialog.show({
    title: 'Rename account',
    renderContent: (
      <Dialog.Form formProps={{ defaultValues: { name: 'Account 1' } }}>
        <Dialog.FormField
          name="name"
          label="Name"
          rules={{ required: 'Enter a name', maxLength: { value: 24, message: 'At most 24 characters' } }}
        >
          <Input size="large" autoFocus allowClear />
        </Dialog.FormField>
      </Dialog.Form>
    ),
    onConfirmText: 'Save',
    // The values are read from the form inside the dialog. getForm may give nothing, hence the
    // optional call; the title would then read "Renamed to undefined".
    onConfirm: ({ getForm }) => Toast.success({ title: `Renamed to ${getForm()?.getValues('name')}` }),
  })

/**
 * Has to be rendered inside a dialog, as the hook gets its instance from there. New leaves the
 * current dialog open: pressed in #1, it opens #2 above it.
 */
function OpenAnother({ index }: { index: number }) {
  const dialog = useDialogInstance()
  return (
    <XStack gap="$2.5">
      <Button flex={1} onPress={() => dialog.close()}>
        Close
      </Button>
      <Button flex={1} variant="primary" onPress={() => openNested(index + 1)}>
        New
      </Button>
    </XStack>
  )
}

/**
 * OpenAnother refers to this constant before it is defined, which works because the name is read
 * on a press, after the module has loaded. The footer is off since the content brings its own
 * buttons.
 */
const openNested = (index: number) =>
  Dialog.show({ title: `#${index}`, showFooter: false, renderContent: <OpenAnother index={index} /> })

const openLoading = () => {
  const dialog = Dialog.loading({ title: 'Connecting to your device' })
  // The dialog is closed from here after two seconds; void marks the result of close as ignored on
  // purpose.
  setTimeout(() => void dialog.close(), 2000)
}

export default function DialogsStory() {
  return (
    <XStack gap="$2.5" flexWrap="wrap">
      <Button onPress={openConfirm}>Confirm</Button>
      <Button onPress={openRemoval}>Remove</Button>
      <Button onPress={openForm}>Form</Button>
      <Button onPress={() => openNested(1)}>Nested</Button>
      <Button onPress={openLoading}>Busy</Button>
    </XStack>
  )
}
