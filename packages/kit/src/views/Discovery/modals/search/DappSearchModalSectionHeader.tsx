import { useIntl } from 'react-intl'
import { Button, SectionHeader } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type DappSearchModalSectionHeaderProps = {
  title: string
  /** Missing where all is shown already. */
  onMorePress?: () => void
}

export function DappSearchModalSectionHeader({ title, onMorePress }: DappSearchModalSectionHeaderProps) {
  const { formatMessage } = useIntl()
  return (
    <SectionHeader title={title} minHeight={44}>
      {onMorePress && (
        <Button variant="tertiary" size="small" mr="$-2" onPress={onMorePress}>
          {formatMessage({ id: ETranslations.explore_see_all })}
        </Button>
      )}
    </SectionHeader>
  )
}
