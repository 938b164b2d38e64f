/*
 * Draws the assets of a record, alone or as a list, by translating each kind of record into the
 * props of SignatureAssetDetailItem. Props from the caller are spread after those from the record,
 * which is how an amount or a hidden label gets replaced on the way down. The list picks the
 * drawing by the type of each asset.
 */
import { withStaticProperties, YStack } from '@components/index'
import { EParseTxComponentType } from '@shared/enums/txDisplay'
import type {
  TxDisplayAssets,
  TxDisplayInternalAsset,
  TxDisplayNft,
  TxDisplayToken,
} from '@shared/types/txDisplay'
import { Default } from './Default'
import { describeUnknownComponent } from './describeUnknownComponent'
import { SignatureAssetDetailItem, type SignatureAssetDetailItemProps } from './SignatureAssetDetailItem'
import { SignatureConfirmItem } from './SignatureConfirmItem'
import { TokenApproval } from './TokenApproval'

/** What the caller says wins over the record. */
type AssetProps<Component> = Partial<SignatureAssetDetailItemProps> & { component: Component }

/**
 * The spread replaces what stands before it even with undefined, so a caller with no amount to
 * give must leave the key out. showNetwork comes after the spread: the record decides, and the
 * caller only fills in when it is silent.
 */
function Token({ component, ...props }: AssetProps<TxDisplayToken>) {
  const { label, token, networkId, showNetwork, amountParsed, transferDirection, isSmallSize } = component
  // The network of the token itself serves when the record has none.
  const { symbol, address, isNative, logoURI, networkId: tokenNetworkId } = token.info
  return (
    <SignatureAssetDetailItem
      label={label}
      amount={amountParsed}
      symbol={symbol}
      tokenAddress={address}
      isNative={isNative}
      image={logoURI}
      networkId={networkId ?? tokenNetworkId}
      transferDirection={transferDirection}
      isSmallSize={isSmallSize}
      {...props}
      showNetwork={showNetwork ?? props.showNetwork}
    />
  )
}

/**
 * An NFT without a name, or with an empty one, goes by the name of its collection.
 */
function NFT({ component, ...props }: AssetProps<TxDisplayNft>) {
  const { label, amount, nft, showNetwork, transferDirection, isSmallSize } = component
  const { metadata, collectionName, collectionSymbol, collectionType, networkId } = nft
  return (
    <SignatureAssetDetailItem
      label={label}
      amount={amount}
      symbol={collectionSymbol}
      name={metadata?.name || collectionName}
      image={metadata?.image}
      isNFT
      NFTType={collectionType}
      networkId={networkId}
      transferDirection={transferDirection}
      isSmallSize={isSmallSize}
      {...props}
      showNetwork={showNetwork ?? props.showNetwork}
    />
  )
}

function InternalAssets({ component, ...props }: AssetProps<TxDisplayInternalAsset>) {
  // The record's amount is set aside because amountParsed is the one to show. What is left passes
  // on as props under its own names.
  const { type: _type, amount: _amount, amountParsed, icon, ...asset } = component
  return <SignatureAssetDetailItem {...asset} amount={amountParsed} image={icon} {...props} />
}

function AssetLine({ component, ...props }: AssetProps<TxDisplayAssets['assets'][number]>) {
  switch (component.type) {
    case EParseTxComponentType.InternalAssets:
      return <InternalAssets component={component} {...props} />
    case EParseTxComponentType.NFT:
      return <NFT component={component} {...props} />
    case EParseTxComponentType.Token:
      return <Token component={component} {...props} />
    default:
      // A kind without a case here becomes plain text, and the caller's props don't reach it.
      return <Default component={describeUnknownComponent(component)} />
  }
}

/**
 * Only these two fields are read, so a simulation record fits, too.
 */
type AssetListProps = Partial<SignatureAssetDetailItemProps> & {
  component: Pick<TxDisplayAssets, 'label' | 'assets'>
}

/**
 * hideLabel comes last, so no caller can bring back the labels of single assets under that of the
 * list.
 */
function AssetList({ component: { label, assets }, ...props }: AssetListProps) {
  return (
    <SignatureConfirmItem>
      <SignatureConfirmItem.Label>{label}</SignatureConfirmItem.Label>
      <YStack gap="$3">
        {assets.map((asset, index) => (
          <AssetLine key={index} component={asset} {...props} hideLabel />
        ))}
      </YStack>
    </SignatureConfirmItem>
  )
}

export const Assets = withStaticProperties(AssetList, { Token, NFT, InternalAssets, TokenApproval })
