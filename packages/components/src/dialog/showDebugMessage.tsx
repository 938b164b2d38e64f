import { platform } from '@platform/index'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { stableStringify } from '@shared/helpers/stableStringify'
import { SizableText } from '../primitives/SizableText'
import { Stack } from '../primitives/stacks'
import { Toast } from '../toast/Toast'
import type { DialogShowProps } from './dialogTypes'
import { showDialog } from './showDialog'

const indentation = 4

/** For developers: any value as text, to be read and copied. */
export function showDebugMessage({ debugMessage, ...props }: DialogShowProps & { debugMessage: unknown }) {
  const value = debugMessage instanceof Error ? errorHelpers.toPlainErrorObject(debugMessage) : debugMessage
  const text = stableStringify(value, undefined, indentation)
  const copy = async () => {
    await platform.clipboard.write(text)
    Toast.success({ title: 'Copied' })
  }
  return showDialog({
    title: 'DebugMessage',
    onConfirmText: 'Copy',
    dismissOnOverlayPress: false,
    onConfirm: ({ preventClose }) => {
      preventClose()
      return copy()
    },
    renderContent: (
      <Stack maxHeight="$48" overflow="auto">
        <SizableText size="$bodySm" whiteSpace="pre-wrap" onPress={copy}>
          {text}
        </SizableText>
      </Stack>
    ),
    ...props,
  })
}
