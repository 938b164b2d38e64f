import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { emptyHeight } from './emptyHeight'

export function EmptyNFT() {
  const { formatMessage } = useIntl()
  return (
    <Empty
      height={emptyHeight}
      testID="Wallet-No-NFT-Empty"
      icon="AiImagesOutline"
      title={formatMessage({ id: ETranslations.nft_no_nfts })}
      description={formatMessage({ id: ETranslations.nft_no_nfts_found })}
    />
  )
}
