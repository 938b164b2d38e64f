/*
 * Shows a sample dialog through whichever owner the caller passes, and runs open when it is
 * confirmed.
 */
import type { DialogShowProps } from '@components/index'

/** Stays open beneath what its confirmation opens. */
export const showCoveredDialog = (
  dialog: { show: (props: DialogShowProps) => unknown },
  open: () => unknown,
): unknown =>
  dialog.show({
    title: 'Lorem ipsum',
    icon: 'PlaceholderOutline',
    description: 'Lorem ipsum dolor sit amet consectetur. Nisi in arcu ultrices neque vel nec.',
    tone: 'default',
    onConfirmText: 'push EGalleryRoutes.Components',
    onConfirm: ({ preventClose }) => {
      // Without this, confirming would close the dialog and leave nothing to cover.
      preventClose()
      open()
    },
  })
