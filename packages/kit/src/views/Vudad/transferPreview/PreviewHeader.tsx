/*
 * Draws a section's title and, if buttonProps are given, a button that selects or deselects the
 * whole section. The selection itself stays with the caller.
 */
import { useIntl } from 'react-intl'
import { Button, SectionHeader } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type PreviewHeaderProps = {
  title: string
  isFirst?: boolean
  /**
   * The label names what a press will do, not the present state: with isAllSelected true it offers
   * to deselect.
   */
  buttonProps?: { onPress: () => void; isAllSelected: boolean }
}

export function PreviewHeader({ title, isFirst = false, buttonProps }: PreviewHeaderProps) {
  const { formatMessage } = useIntl()
  return (
    <SectionHeader title={title} titleProps={{ size: '$headingSm' }} mt={isFirst ? '$0' : '$5'}>
      {buttonProps && (
        <Button size="small" variant="tertiary" mr="$-2" onPress={buttonProps.onPress}>
          {formatMessage({
            id: buttonProps.isAllSelected
              ? ETranslations.global_deselect_all
              : ETranslations.global_select_all,
          })}
        </Button>
      )}
    </SectionHeader>
  )
}
