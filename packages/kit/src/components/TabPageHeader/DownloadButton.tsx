/*
 * Header button that opens a download address outside the app, with a translated title.
 */
import { useIntl } from 'react-intl'
import { HeaderIconButton, type IconButtonProps } from '@components/index'
import { DOWNLOAD_URL } from '@shared/constants/buildSettings'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'

type DownloadButtonProps = Pick<IconButtonProps, 'size' | 'iconSize'> & { downloadUrl?: string }

/**
 * The default address applies only when downloadUrl is undefined. The remaining props, size and
 * iconSize, are spread last and so win over the button's own.
 */
export function DownloadButton({ downloadUrl = DOWNLOAD_URL, ...button }: DownloadButtonProps) {
  const intl = useIntl()
  return (
    <HeaderIconButton
      icon="DownloadOutline"
      title={intl.formatMessage({ id: ETranslations.global_download })}
      onPress={() => openUrlExternal(downloadUrl)}
      {...button}
    />
  )
}
