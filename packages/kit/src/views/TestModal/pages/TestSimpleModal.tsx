/*
 * Shows a modal page with a header, its own footer buttons and a dialog opened from within the
 * page. The buttons are wrapped in small components so that the page puts them together like any
 * other content.
 */
import {
  Button,
  HeaderButtonGroup,
  HeaderIconButton,
  Page,
  SizableText,
  useInModalDialog,
  XStack,
} from '@components/index'
import { showCoveredDialog } from '@kit/gallery/showCoveredDialog'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EModalRoutes, EModalSettingRoutes } from '@shared/routes'

const CustomConfirmButton = () => (
  <Page.ConfirmButton
    flex={1}
    onConfirm={(close) => {
      // The alert blocks until it is dismissed, and only then is the page closed through the
      // function handed in.
      window.alert('confirm')
      close()
    }}
  >
    custom confirm button
  </Page.ConfirmButton>
)

const CustomCancelButton = () => (
  <Page.CancelButton flex={1} onCancel={() => undefined}>
    custom cancel button
  </Page.CancelButton>
)

/**
 * Rendered inside Page.Body, so its hooks run below Page and not in the component that renders
 * Page.
 */
function InModalDialogButton() {
  const dialog = useInModalDialog()
  const navigation = useAppNavigation()
  // The navigation is passed as a callback, which leaves it to showCoveredDialog when the settings
  // modal is pushed.
  const open = () =>
    showCoveredDialog(dialog, () =>
      navigation.pushModal(EModalRoutes.SettingModal, { screen: EModalSettingRoutes.SettingListModal }),
    )
  return <Button onPress={open}>in Modal Dialog</Button>
}

/**
 * Defined outside the page, so the header gets the same function on each render.
 */
const headerRight = () => (
  <HeaderButtonGroup>
    <HeaderIconButton icon="CodeBracketsOutline" title="Code" />
    <HeaderIconButton icon="PlaceholderOutline" title="Placeholder" />
  </HeaderButtonGroup>
)

export default function TestSimpleModal() {
  return (
    <Page>
      <Page.Header title="Test modal" headerRight={headerRight} />
      <Page.Body px="$5" gap="$5">
        <SizableText color="$textSubdued">Its buttons and its dialog belong to this page.</SizableText>
        <InModalDialogButton />
      </Page.Body>
      <Page.Footer>
        <XStack p="$5" gap="$2.5">
          <CustomCancelButton />
          <CustomConfirmButton />
        </XStack>
      </Page.Footer>
    </Page>
  )
}
