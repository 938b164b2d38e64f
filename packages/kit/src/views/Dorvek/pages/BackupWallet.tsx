/*
 * Introduces the plate with a title, a description and a sample picture, and offers two ways on:
 * choosing a phrase to back up, or reading how a plate is marked. It handles no secret, as the
 * picture is drawn from fixed sample dots.
 */
import { useIntl } from 'react-intl'
import { Page, Stack } from '@components/index'
import { DotMapBase } from '@kit/components/DotMap/DotMapBase'
import { Introduction, introductionButtons } from '@kit/components/Introduction/Introduction'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalDorvekRoutes, type ModalDorvekParamList } from '@shared/routes'
import { samplePlate } from '../samplePlate'

/** Says what a plate is good for. */
export default function BackupWallet() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalDorvekParamList>()
  // The picture is decoration, hence hidden from screen readers. In the footer the shared button
  // props are spread first, so that the texts and handlers given here win over any of the same
  // name. The cancel button does not leave: it opens the instructions.
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.dorvek_title })} />
      <Introduction
        title={formatMessage({ id: ETranslations.dorvek_intro_title })}
        description={formatMessage({ id: ETranslations.dorvek_intro_desc })}
      >
        <Stack
          aria-hidden
          width={236}
          maxWidth="100%"
          p="$4"
          borderRadius="$5"
          borderWidth={1}
          borderColor="$borderStrong"
          bg="$bgSubdued"
          boxShadow="$raised"
        >
          <DotMapBase items={samplePlate} />
        </Stack>
      </Introduction>
      <Page.Footer
        {...introductionButtons}
        onConfirmText={formatMessage({ id: ETranslations.global_backup_recovery_phrase })}
        onCancelText={formatMessage({ id: ETranslations.dorvek_how_to })}
        onConfirm={() => navigation.push(EModalDorvekRoutes.UserOptions)}
        onCancel={() => navigation.push(EModalDorvekRoutes.BackupDocs)}
      />
    </Page>
  )
}
