/*
 * Leads to the other demos: pages of this tab by push, modals by pushModal, and a dialog that
 * belongs to the page. The create modal opens from its own button or from confirming the dialog,
 * and both call the same openModal.
 */
import { Layout } from '@components/gallery/Layout'
import {
  Button,
  HeaderButtonGroup,
  HeaderIconButton,
  HeaderNotificationButton,
  Page,
  useInTabDialog,
  YStack,
} from '@components/index'
import { EDemoHomeTabRoutes, ERootModalRoutes } from '@shared/routes'
import { renderTest } from '../probes/renderTest'
import { useDemoAppNavigation } from '../useDemoAppNavigation'

/**
 * Declared outside the component, so the header gets the same function on each render.
 */
const headerRight = () => (
  <HeaderButtonGroup>
    <HeaderIconButton icon="ScanOutline" title="Scan a code" />
    <HeaderNotificationButton title="Notifications" showBadge badgeCount={7} />
  </HeaderButtonGroup>
)

/**
 * Holds the dialog hook in a component of its own within the layout, and leaves what follows a
 * confirmation to the caller.
 */
function AskInPage({ onConfirm }: { onConfirm: () => void }) {
  const dialog = useInTabDialog()
  const ask = () =>
    dialog.show({
      title: 'Send coins?',
      description: 'This dialog belongs to its page. It waits beneath what opens over it.',
      onConfirmText: 'Enter an amount',
      onConfirm: ({ preventClose }) => {
        // Keeps the dialog open before the caller opens the modal, so it is still there beneath
        // the modal and after that is closed.
        preventClose()
        onConfirm()
      },
    })
  return <Button onPress={ask}>Ask in the page</Button>
}

export function DemoRootHome() {
  const { push, pushModal } = useDemoAppNavigation()
  const openModal = () => pushModal(ERootModalRoutes.DemoCreateModal)
  return (
    <>
      <Page.Header headerRight={headerRight} />
      <Layout
        elements={[
          {
            title: 'Pages',
            element: (
              <YStack gap="$2.5">
                <Button onPress={() => push(EDemoHomeTabRoutes.DemoRootHomeSearch)}>Open a page</Button>
                <Button onPress={() => push(EDemoHomeTabRoutes.DemoRootHomeOptions)}>Open options</Button>
              </YStack>
            ),
          },
          {
            title: 'Modals',
            element: (
              <YStack gap="$2.5">
                <Button onPress={openModal}>Open a modal</Button>
                <Button onPress={() => pushModal(ERootModalRoutes.DemoLockedModal)}>
                  Open a locked modal
                </Button>
                <Button onPress={() => pushModal(ERootModalRoutes.DemoCoverageModal)}>
                  Cover one with another
                </Button>
                <AskInPage onConfirm={openModal} />
              </YStack>
            ),
          },
          renderTest('DemoRootHome'),
        ]}
      />
    </>
  )
}
