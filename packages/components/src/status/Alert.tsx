/*
 * Draws a coloured notice with an optional icon, title, description, action and close button. The
 * type settles the colours, the role and whether `useWarning` is told of the notice; the id from
 * that hook goes onto the box of texts. Closing is the alert's own state: the parent hears of it
 * but doesn't control it.
 */
import { useState, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { Button } from '../button/Button'
import { IconButton } from '../button/IconButton'
import { Icon } from '../icons/Icon'
import type { IconName } from '../icons/findDrawing'
import type { StackProps } from '../primitives/createStack'
import { SizableText, type SizableTextProps } from '../primitives/SizableText'
import { XStack, YStack } from '../primitives/stacks'
import type { ColorToken } from '../style/colorTokens'
import { useWarning } from '../warnings/WarningsProvider'

type AlertType = 'info' | 'warning' | 'danger' | 'critical' | 'success' | 'default'

/**
 * The box's own `title` is taken out because here it may be any node, and `children` because the
 * content comes from the props below.
 */
export type AlertProps = Omit<StackProps, 'children' | 'title'> & {
  type?: AlertType
  icon?: IconName
  title?: ReactNode
  /** Draws the title by itself, with the look that it gets. */
  renderTitle?: (look: SizableTextProps) => ReactNode
  description?: ReactNode
  closable?: boolean
  onClose?: () => void
  /** From edge to edge, for the top of a page. */
  fullBleed?: boolean
  action?: { primary: string; onPrimaryPress?: () => unknown; loading?: boolean }
}

type AlertLook = { bg: ColorToken; icon: ColorToken; text: ColorToken }

/**
 * Shared by two types, so `danger` and `critical` can't drift apart in colour.
 */
const critical: AlertLook = { bg: '$bgCritical', icon: '$iconCritical', text: '$textCriticalStrong' }
/**
 * Being a `Record`, it fails to compile when a type is added without a look.
 */
const looks: Record<AlertType, AlertLook> = {
  info: { bg: '$bgInfo', icon: '$textInfo', text: '$text' },
  warning: { bg: '$bgCaution', icon: '$iconCaution', text: '$textCautionStrong' },
  danger: critical,
  critical,
  success: { bg: '$bgSuccess', icon: '$iconSuccess', text: '$text' },
  default: { bg: '$bgSubdued', icon: '$iconSubdued', text: '$text' },
}

/** A notice within a page. */
export function Alert({
  type = 'default',
  icon,
  title,
  renderTitle,
  description,
  closable = false,
  onClose,
  fullBleed = false,
  action,
  ...props
}: AlertProps) {
  const intl = useIntl()
  // Lasts until the alert unmounts. New texts or another type don't bring a closed alert back; a
  // new `key` does.
  const [isClosed, setIsClosed] = useState(false)
  // These two get the role `alert`. A `warning` stays a `note`, though it is passed to
  // `useWarning` like them.
  const isAlert = type === 'danger' || type === 'critical'
  // Has to come before the early return, since hooks must run in the same order on each render. A
  // closed alert passes false rather than skipping the call.
  const textId = useWarning(!isClosed && (isAlert || type === 'warning'))
  if (isClosed) return null
  const look = looks[type]
  const titleLook = { size: '$bodyMdMedium', color: look.text } as const
  const close = () => {
    // The alert is closed whatever `onClose` does, so the callback can't keep it open.
    setIsClosed(true)
    onClose?.()
  }

  // The caller's props follow the defaults and can replace them, the role included. If
  // `renderTitle` gives null or undefined, the plain title is drawn instead. The texts ask for 160
  // of width; when the buttons don't fit beside that, they wrap to the next line, where the
  // automatic margin keeps them at the end.
  return (
    <XStack
      role={isAlert ? 'alert' : 'note'}
      flexWrap="wrap"
      gap="$2.5"
      px={fullBleed ? '$5' : '$3.5'}
      py="$3"
      alignItems={description == null ? 'center' : 'flex-start'}
      borderRadius={fullBleed ? 0 : '$3'}
      bg={look.bg}
      {...props}
    >
      {icon && <Icon name={icon} size="$5" color={look.icon} />}
      {/* A long button stands beneath the text rather than pressing it into a column. */}
      <YStack id={textId} flexGrow={1} flexShrink={1} flexBasis={160} gap="$1">
        {renderTitle?.(titleLook) ?? (title != null && <SizableText {...titleLook}>{title}</SizableText>)}
        {description != null && (
          <SizableText size="$bodyMd" color="$textSubdued">
            {description}
          </SizableText>
        )}
      </YStack>
      {(action || closable) && (
        <XStack alignItems="center" alignSelf={action && 'center'} ml="auto" gap="$2.5">
          {action && (
            <Button size="small" loading={action.loading} onPress={action.onPrimaryPress}>
              {action.primary}
            </Button>
          )}
          {closable && (
            <IconButton
              icon="CrossedSmallOutline"
              title={intl.formatMessage({ id: ETranslations.global_close })}
              variant="tertiary"
              size="small"
              my="$-1.5"
              mr="$-1.5"
              onPress={close}
            />
          )}
        </XStack>
      )}
    </XStack>
  )
}
