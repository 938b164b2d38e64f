/*
 * Supplies the screens that NavigatorDemo registers, each showing some behaviour of pages, dialogs
 * or modals. WalletPage leads on by route name: to Payments within its stack, to SendModal and
 * LockedModal through the modal area. SendPage continues to SendConfirm inside the same modal. The
 * names are plain strings here and must match the navigator's config.
 */
import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'
import { Button } from '../../button/Button'
import { useInTabDialog } from '../../dialog/useInPageDialog'
import { HeaderButtonGroup } from '../../header/HeaderButtonGroup'
import { HeaderIconButton } from '../../header/HeaderIconButton'
import { HeaderNotificationButton } from '../../header/HeaderNotificationButton'
import { Input } from '../../input/Input'
import type { PageNavigation } from '../../navigation/PageOptions'
import { Page } from '../../page/Page'
import { RefreshControl } from '../../page/RefreshControl'
import { SizableText } from '../../primitives/SizableText'
import { XStack, YStack } from '../../primitives/stacks'

/**
 * Numbers from 1 to 24, which serve as key, label and amount: row 1 reads 0.10 ETH, row 24 reads
 * 2.40 ETH.
 */
const rows = Array.from({ length: 24 }, (_, index) => index + 1)

const List = () => (
  <YStack px="$5">
    {rows.map((row) => (
      <XStack key={row} minHeight={48} alignItems="center" justifyContent="space-between">
        <SizableText size="$bodyLg">Payment {row}</SizableText>
        <SizableText size="$bodyMd" color="$textSubdued" fontVariant="tabular-nums">
          {(row / 10).toFixed(2)} ETH
        </SizableText>
      </XStack>
    ))}
  </YStack>
)

export function WalletPage() {
  const navigation = useNavigation<PageNavigation>()
  const dialog = useInTabDialog()
  // The outer name picks the root area and screen the modal within it, since the two sit in nested
  // navigators.
  const openModal = () => navigation.navigate('modal', { screen: 'SendModal' })
  const ask = () =>
    dialog.show({
      title: 'Send coins?',
      description: 'This dialog belongs to its page. It waits beneath what opens over it.',
      onConfirmText: 'Enter an amount',
      // Confirming would otherwise close the dialog. preventClose keeps it up, so it is still
      // there beneath the modal that opens next.
      onConfirm: ({ preventClose }) => {
        preventClose()
        openModal()
      },
    })
  return (
    <Page scrollEnabled>
      <Page.Header
        headerRight={() => (
          <HeaderButtonGroup>
            <HeaderIconButton icon="ScanOutline" title="Scan a code" />
            <HeaderNotificationButton title="Notifications" showBadge badgeCount={7} />
          </HeaderButtonGroup>
        )}
      />
      <Page.Body>
        <XStack gap="$2.5" px="$5" py="$3" flexWrap="wrap">
          <Button onPress={() => navigation.navigate('Payments')}>Open a page</Button>
          <Button onPress={openModal}>Open a modal</Button>
          <Button onPress={() => navigation.navigate('modal', { screen: 'LockedModal' })}>
            Open a locked modal
          </Button>
          <Button onPress={ask}>Ask in the page</Button>
        </XStack>
        <List />
      </Page.Body>
    </Page>
  )
}

/**
 * Serves both as the Payments page of the Wallet tab and as the home of the Rewards tab; each
 * mounted page has its own isRefreshing.
 */
export function PaymentsPage() {
  const [isRefreshing, setIsRefreshing] = useState(false)
  // Only imitates a refresh: the flag holds for 1.2 seconds and the list stays the same.
  const refresh = () => {
    setIsRefreshing(true)
    setTimeout(() => setIsRefreshing(false), 1200)
  }
  return (
    <Page
      scrollEnabled
      scrollProps={{ refreshControl: <RefreshControl refreshing={isRefreshing} onRefresh={refresh} /> }}
    >
      <Page.Header headerSearchBarOptions={{ placeholder: 'Search payments' }} />
      <Page.Body>
        <List />
      </Page.Body>
    </Page>
  )
}

export function SendPage() {
  const navigation = useNavigation<PageNavigation>()
  // Kept as the typed string, so Continue is disabled just while the field is empty; '0' enables
  // it. The amount isn't passed on to SendConfirm.
  const [amount, setAmount] = useState('')
  return (
    <Page scrollEnabled>
      <Page.Body px="$5" pt="$2" gap="$4">
        <Input placeholder="Amount" keyboardType="decimal-pad" value={amount} onChangeText={setAmount} />
        <SizableText color="$textSubdued">The buttons stay above the keyboard.</SizableText>
      </Page.Body>
      <Page.Footer
        onConfirmText="Continue"
        onConfirm={() => navigation.navigate('SendConfirm')}
        confirmButtonProps={{ disabled: !amount }}
        onCancelText="Cancel"
      />
    </Page>
  )
}

/**
 * Leaves through the close function that the footer hands to onConfirm, and does no navigation of
 * its own.
 */
export const SendConfirmPage = () => (
  <Page>
    <Page.Body px="$5">
      <SizableText>Back leads to the amount, a press beside the modal closes it.</SizableText>
    </Page.Body>
    <Page.Footer onConfirmText="Send" onConfirm={(close) => close({ flag: 'sent' })} />
  </Page>
)

/**
 * The route starts with disableClose set in NavigatorDemo. Unlock overrides that option for this
 * mounted screen, so the config itself stays unchanged and a newly opened modal is locked again.
 */
export function LockedPage() {
  const navigation = useNavigation<PageNavigation>()
  return (
    <Page>
      <Page.Body px="$5">
        <SizableText>Neither Back nor a press beside the modal leaves this page.</SizableText>
      </Page.Body>
      <Page.Footer
        onConfirmText="Unlock"
        onConfirm={() => navigation.setOptions({ disableClose: false })}
        onCancelText="Close anyway"
      />
    </Page>
  )
}
