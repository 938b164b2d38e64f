/*
 * Collects the ways in which a dialog can be opened: as a confirmation, with a form, stacked on
 * others, with scrolling content, with a footer that waits, and above or beneath navigation. Most
 * openers are plain functions outside the components, since showing a dialog takes a call and no
 * markup; those that need navigation or translations live in components, because these come from
 * hooks. Calls to show and confirm go through a local wrapper of the kit's Dialog that adds a
 * tracking id.
 */
import { useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import { Layout } from '@components/gallery/Layout'
import {
  Button,
  Checkbox,
  Dialog as KitDialog,
  Form,
  Icon,
  Input,
  ScrollView,
  SizableText,
  Stack,
  Toast,
  useDialogInstance,
  useForm,
  useInTabDialog,
  XStack,
  YStack,
  type DialogShowProps,
  type IconName,
} from '@components/index'
import { ConnectionTroubleShootingAccordion } from '@kit/components/Hardware/ConnectionTroubleShootingAccordion'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { EGalleryRoutes, EModalRoutes, ETestModalPages, type GalleryParamList } from '@shared/routes'
import { showCoveredDialog } from '../showCoveredDialog'

const trackID = 'demo-dialog'

/**
 * Keeps the kit's other members, such as Footer, Form and loading, and replaces three. The spread
 * has to come first, or the kit's own functions would overwrite these. Loading isn't wrapped, so a
 * busy dialog gets no tracking id here.
 */
const Dialog = {
  ...KitDialog,
  // The caller's props come after the default, so a trackID given by the caller wins.
  show: (props: DialogShowProps) => KitDialog.show({ trackID, ...props }),
  confirm: (props: DialogShowProps) => KitDialog.confirm({ trackID, ...props }),
  cancel: (props: DialogShowProps) => KitDialog.cancel({ trackID, ...props }),
}

/**
 * Opens a dialog whose "New" button leads back here with the next number: #1 opens #2, #2 opens
 * #3, without a limit. The loop moves on by presses alone, not while drawing.
 */
const openNested = (index: number) =>
  Dialog.show({ title: `#${index}`, showFooter: false, renderContent: <ContentA index={index} /> })

/**
 * Has to be drawn inside a dialog, as it takes the instance to close from there. The index is that
 * of the dialog it will open, not of the one it stands in.
 */
function CustomFooter({ index }: { index: number }) {
  const dialog = useDialogInstance()
  return (
    <XStack gap="$4" justifyContent="center">
      <Button onPress={() => dialog.close()}>Close</Button>
      <Button onPress={() => openNested(index)}>New</Button>
    </XStack>
  )
}

/**
 * Each dialog in the stack has a form of its own, so text typed in one doesn't show up in the
 * next. Adding 1 here is what makes the numbers rise.
 */
function ContentA({ index }: { index: number }) {
  const form = useForm()
  return (
    <Form form={form}>
      <Form.Field name="password" label="Password">
        <Input />
      </Form.Field>
      <CustomFooter index={index + 1} />
    </Form>
  )
}

/**
 * Three blocks of 150 make 450 in a window of 200, so 250 remain to be scrolled.
 */
const ScrollContent = () => (
  <ScrollView height={200}>
    <Stack height={150} bg="#ff0000" />
    <Stack height={150} bg="#0000ff" />
    <Stack height={150} bg="#000000" />
  </ScrollView>
)

/**
 * Holds the checkbox twice: the state draws it, and the ref lets the delayed confirm handler read
 * its newest value.
 */
function ContentFooter({ onConfirm }: { onConfirm: (isRead: boolean) => void }) {
  const [isRead, setIsRead] = useState(false)
  const latest = useRef(false)
  const change = (value: boolean) => {
    // Written together with the state, as the two must agree. A later render doesn't refresh what
    // a running handler has captured, but it does see the ref.
    latest.current = value
    setIsRead(value)
  }
  return (
    <YStack>
      <Checkbox label="Read it" value={isRead} onChange={change} />
      <Dialog.Footer
        onConfirmText="Accept(wait 1.5s)"
        onCancelText="Noop"
        onConfirm={async () => {
          await wait(1500)
          // Read after the wait on purpose. Press Accept with the box empty and tick it within the
          // 1.5 seconds: isRead in this handler is still false, while the ref says true.
          onConfirm(latest.current)
        }}
      />
    </YStack>
  )
}

/**
 * Checks what stays on top when the page changes under an open dialog. One button pushes a page on
 * the stack, the other opens a modal, and both go through the same sequence.
 */
function DialogNavigatorDemo() {
  const navigation = useAppNavigation<GalleryParamList>()
  // Takes the navigation as a callback, because it must happen in the middle: after the dialog is
  // up and before the toasts have gone.
  const test = async (open: () => void) => {
    Toast.error({ title: 'Toaster is always on top 1', duration: 3000 })
    Dialog.show({
      title: 'Confirm whether the Dialog is always on top.',
      renderContent: <Input />,
      onConfirm: () => undefined,
    })
    // Half of the first toast's 3 seconds. The second toast thus joins the first, and the two
    // overlap for another 1.5 seconds, during which the navigation takes place. The dialog isn't
    // awaited, so it can still be open by then.
    await wait(1500)
    Toast.error({ title: 'Toaster is always on top 2', duration: 3000 })
    open()
  }
  return (
    <YStack gap="$3">
      <Button onPress={() => test(() => navigation.push(EGalleryRoutes.Components))}>
        Test Visibility in Navigator(Stack)
      </Button>
      <Button
        onPress={() =>
          test(() =>
            navigation.pushModal(EModalRoutes.TestModal, { screen: ETestModalPages.TestSimpleModal }),
          )
        }
      >
        Test Visibility in Navigator(Modal)
      </Button>
    </YStack>
  )
}

/**
 * Uses the dialog from the in-tab hook instead of the wrapper above, so trackID isn't added. The
 * helper receives the step that opens the modal as a callback and decides when to run it.
 */
function TabDialogDemo() {
  const dialog = useInTabDialog()
  const navigation = useAppNavigation()
  const open = () =>
    showCoveredDialog(dialog, () =>
      navigation.pushModal(EModalRoutes.TestModal, { screen: ETestModalPages.TestSimpleModal }),
    )
  return (
    <YStack gap="$3">
      <Button onPress={open}>in tabs Dialog</Button>
      <Button onPress={open}>in modal Dialog</Button>
    </YStack>
  )
}

const HelpHeading = ({ icon, title }: { icon: IconName; title: string }) => (
  <XStack gap="$2" alignItems="center">
    <Icon name={icon} size="$5" />
    <SizableText size="$headingMd">{title}</SizableText>
  </XStack>
)

/**
 * A component rather than a plain opener, because the translated titles come from useIntl. The
 * scroll view is capped at 480 so that the USB and Bluetooth sections together can't stretch the
 * dialog beyond that.
 */
function ConnectionHelp() {
  const { formatMessage } = useIntl()
  const open = () =>
    Dialog.show({
      title: formatMessage({ id: ETranslations.communication_timeout }),
      showFooter: false,
      renderContent: (
        <ScrollView maxHeight={480}>
          <HelpHeading icon="TypeCoutline" title={formatMessage({ id: ETranslations.troubleshooting_usb })} />
          <ConnectionTroubleShootingAccordion connectionType="usb" />
          <Stack height="$5" />
          <HelpHeading
            icon="BluetoothOutline"
            title={formatMessage({ id: ETranslations.troubleshooting_bluetooth })}
          />
          <ConnectionTroubleShootingAccordion connectionType="bluetooth" />
        </ScrollView>
      ),
    })
  return <Button onPress={open}>Connection help</Button>
}

/**
 * The footer hands over the checkbox value after its wait, and the toast prints it, for example
 * "Read it: true".
 */
const openRead = () =>
  Dialog.show({
    title: 'Footer',
    renderContent: <ContentFooter onConfirm={(isRead) => Toast.message({ title: `Read it: ${isRead}` })} />,
  })

/**
 * Passes no onConfirm, so "Continue" has no work attached to it.
 */
const openWarning = () =>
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
    // Stands in for the removal and deletes nothing. Returning the promise, not just starting it,
    // gives the dialog something to wait for.
    onConfirm: () => wait(1500),
  })

/**
 * The form belongs to the dialog, not to this function, so the confirm handler has to ask for it.
 * A name of 24 characters passes and one of 25 gets the message; an empty one is refused by
 * "required".
 */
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
    // getForm may give nothing, hence the optional call. The key must match the field's name
    // above.
    onConfirm: ({ getForm }) => Toast.success({ title: `Renamed to ${getForm()?.getValues('name')}` }),
  })

/**
 * Has no button of its own to wait for: the code closes it after 2 seconds. The handle that
 * loading returns is kept for that, and void marks the result of close as deliberately ignored.
 */
const openLoading = () => {
  const dialog = Dialog.loading({ title: 'Connecting to your device' })
  setTimeout(() => void dialog.close(), 2000)
}

const Kinds = () => (
  <XStack gap="$2.5" flexWrap="wrap">
    <Button onPress={openWarning}>Confirm</Button>
    <Button onPress={openRemoval}>Remove</Button>
    <Button onPress={openForm}>Form</Button>
    <Button onPress={openLoading}>Busy</Button>
  </XStack>
)

const openScroll = () => Dialog.show({ title: 'Scroll', renderContent: <ScrollContent /> })

/**
 * Demos that use hooks are passed as components, so that React calls them and their hooks have a
 * place to live. Single buttons are passed as finished elements. The nested demo starts counting
 * at 1.
 */
export default function DialogGallery() {
  return (
    <Layout
      componentName="Dialog"
      getFilePath={() => 'packages/kit/src/gallery/stories/Dialog.tsx'}
      elements={[
        { title: 'Kinds', element: Kinds },
        { title: 'Over each other', element: <Button onPress={() => openNested(1)}>Nested</Button> },
        { title: 'Content that scrolls', element: <Button onPress={openScroll}>Scroll</Button> },
        { title: 'Footer that waits', element: <Button onPress={openRead}>Footer</Button> },
        { title: 'Above navigation', element: DialogNavigatorDemo },
        { title: 'Inside the page', element: TabDialogDemo },
        { title: 'Long content', element: ConnectionHelp },
      ]}
    />
  )
}
