import { useEffect, useEffectEvent, useLayoutEffect, type ReactNode, type RefObject } from 'react'
import { platform } from '@platform/index'
import { overlayStack } from '../../overlay/overlayStack'
import { Portal } from '../../portal/Portal'
import { Stack } from '../../primitives/stacks'
import type { BoxSettings } from '../../style/settings'

type ModalFrameProps = {
  /** The layer over all of the modal's pages. */
  portalId: string
  /** Fills the window, also a wide one. */
  isFullWindow: boolean
  isFocused: boolean
  isHeld: boolean
  /** Where the modal's listeners find the latest `isHeld`. */
  heldRef: RefObject<boolean>
  onBack: () => void
  onPressBackdrop: () => void
  children: ReactNode
}

const panel: BoxSettings = {
  $gtMd: {
    flexGrow: 0,
    flexBasis: 'auto',
    width: 'calc(100% - 64px)',
    maxWidth: 640,
    // A phone on its side has no room for margins, once its keyboard covers a half.
    height: 'calc(max(100% - 64px, min(100%, 430px)))',
    maxHeight: 760,
    borderRadius: '$5',
    borderWidth: 1,
    borderColor: '$borderSubdued',
    boxShadow: '$floating',
  },
}

/** Holds a modal's pages, and answers the ways out of it that aren't in the pages. */
export function ModalFrame(props: ModalFrameProps) {
  const { portalId, isFullWindow, isFocused, isHeld, heldRef, onBack, onPressBackdrop, children } = props
  useLayoutEffect(() => {
    heldRef.current = isHeld
  }, [heldRef, isHeld])

  const leave = useEffectEvent(onBack)
  useEffect(() => {
    if (!isFocused) return undefined
    // Nothing closes while it is held. Else the browser's own way back leads through the pages, but for Escape.
    if (isHeld) return platform.backKey.subscribe(() => overlayStack.isEmpty())
    const press = (event: KeyboardEvent) => {
      if (event.key !== 'Escape' || event.defaultPrevented || !overlayStack.isEmpty()) return
      // Else the same press would go on to what this modal has covered.
      event.preventDefault()
      leave()
    }
    document.addEventListener('keydown', press)
    return () => document.removeEventListener('keydown', press)
  }, [isFocused, isHeld])

  return (
    <Stack flex={1} alignItems="center" justifyContent="center">
      <Stack
        aria-hidden
        tabIndex={-1}
        position="absolute"
        inset={0}
        cursor="default"
        testID="modal-backdrop"
        onPress={() => !isHeld && onPressBackdrop()}
      />
      <Stack flex={1} width="100%" overflow="hidden" {...(isFullWindow ? undefined : panel)}>
        {children}
        <Portal.Container name={portalId} />
      </Stack>
    </Stack>
  )
}
