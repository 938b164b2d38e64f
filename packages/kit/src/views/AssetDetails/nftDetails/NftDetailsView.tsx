/*
 * Puts together the page of one NFT and decides what can be done with it. useNftDetails supplies
 * the NFT, and until it does a skeleton or a retry stands in its place. From the amount, the
 * network's settings and the wallet's backup state, Content then chooses between notices and the
 * send button. The picture and the facts are shown in each of these cases.
 */
import { useIntl } from 'react-intl'
import { Alert, SizableText, Skeleton, YStack } from '@components/index'
import { isWalletNotBackedUp } from '@kit/components/AccountSelector'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { NotBackedUpEmpty } from '@kit/components/WalletBackup/NotBackedUpEmpty'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { nameNft } from '@shared/nfts/nameNft'
import type { EModalAssetDetailRoutes, ModalAssetDetailParamList } from '@shared/routes'
import type { NftDetails } from '@shared/types/nftDetails'
import { CommonAssetContent } from './CommonAssetContent'
import { CommonAssetImage } from './CommonAssetImage'
import { NftOnDeviceButton } from './NftOnDeviceButton'
import { NftSendButton } from './NftSendButton'
import { useNftDetails } from './useNftDetails'

export type NftDetailsParams = ModalAssetDetailParamList[EModalAssetDetailRoutes.NFTDetails]

const Loading = () => (
  <YStack aria-busy gap="$4">
    <Skeleton width="100%" maxWidth={400} aspectRatio={1} alignSelf="center" borderRadius="$4" />
    <Skeleton.HeadingXl />
  </YStack>
)

type ContentProps = {
  nft: NftDetails
  /** How many are on their way out, if any. */
  waiting?: string
  params: NftDetailsParams
}

function Content({ nft, waiting, params }: ContentProps) {
  const { formatMessage } = useIntl()
  const { wallet } = useActiveAccount({ num: 0 }).activeAccount
  // Undefined until the settings are there. Meanwhile neither the unsupported notice nor the send
  // button shows, so the button can't appear first and then be withdrawn.
  const vaultSettings = useVaultSettings(params)
  // Amounts are text, so this compares with '0'. A missing amount doesn't count as gone.
  const isGone = nft.amount === '0'
  // An NFT that is gone gets just the notice about that, even on a network where it couldn't be
  // sent anyway.
  const isStuck = !isGone && vaultSettings?.sendNFTDisabled
  const mustBackUp = isWalletNotBackedUp(wallet)
  const name = nameNft(nft)
  const picture = nft.metadata?.image
  // The key gives each picture a fresh CommonAssetImage, without the error or the consent of the
  // one before.
  return (
    <YStack gap="$5">
      <CommonAssetImage key={picture} src={picture} name={name} />
      <SizableText role="heading" aria-level={2} size="$headingXl">
        {name}
      </SizableText>
      {!isGone && picture && <NftOnDeviceButton accountId={params.accountId} nft={nft} picture={picture} />}
      {isGone && (
        <Alert
          icon="InfoCircleOutline"
          title={formatMessage({
            id: waiting ? ETranslations.send_nft_on_its_way : ETranslations.send_nft_does_not_exist,
          })}
        />
      )}
      {isStuck && (
        <Alert icon="InfoCircleOutline" title={formatMessage({ id: ETranslations.send_nft_unsupported })} />
      )}
      {!isGone && mustBackUp && <NotBackedUpEmpty />}
      <CommonAssetContent nft={nft} networkId={params.networkId} />
      {vaultSettings && !isGone && !isStuck && !mustBackUp && <NftSendButton {...params} />}
    </YStack>
  )
}

export function NftDetailsView({ params }: { params: NftDetailsParams }) {
  const { nft, waiting, hasFailed, reload } = useNftDetails(params)
  // A loaded NFT comes before hasFailed: as long as there is one to show, a failure doesn't
  // replace the page.
  if (nft) return <Content nft={nft} waiting={waiting} params={params} />
  return hasFailed ? <EmptyLoadFailure onRetry={reload} /> : <Loading />
}
