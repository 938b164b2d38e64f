import { useIntl } from 'react-intl'
import { Page, SizableText, Stack, YStack } from '@components/index'
import { DotMapBase } from '@kit/components/DotMap/DotMapBase'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalDorvekRoutes, type ModalDorvekParamList } from '@shared/routes'
import { samplePlate } from '../samplePlate'

/** Says what a plate is good for. */
export default function BackupWallet() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalDorvekParamList>()
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.dorvek_title })} />
      <Page.Body px="$5" py="$6" alignItems="center" justifyContent="center" gap="$8">
        <Stack
          aria-hidden
          width={236}
          p="$4"
          borderRadius="$5"
          borderWidth={1}
          borderColor="$borderStrong"
          bg="$bgSubdued"
          boxShadow="$raised"
        >
          <DotMapBase items={samplePlate} />
        </Stack>
        <YStack alignItems="center" gap="$2" maxWidth="$80">
          <SizableText role="heading" aria-level={1} size="$heading2xl" textAlign="center" textWrap="balance">
            {formatMessage({ id: ETranslations.dorvek_intro_title })}
          </SizableText>
          <SizableText size="$bodyLg" color="$textSubdued" textAlign="center" textWrap="balance">
            {formatMessage({ id: ETranslations.dorvek_intro_desc })}
          </SizableText>
        </YStack>
      </Page.Body>
      <Page.Footer
        buttonContainerProps={{ flexDirection: 'column-reverse' }}
        cancelButtonProps={{ flex: undefined, variant: 'tertiary' }}
        confirmButtonProps={{ flex: undefined }}
        onConfirmText={formatMessage({ id: ETranslations.global_backup_recovery_phrase })}
        onCancelText={formatMessage({ id: ETranslations.dorvek_how_to })}
        onConfirm={() => navigation.push(EModalDorvekRoutes.UserOptions)}
        onCancel={() => navigation.push(EModalDorvekRoutes.BackupDocs)}
      />
    </Page>
  )
}
