/*
 * Lays out a mock confirmation of a signature from small building blocks, with fixed sample data
 * and no signing behind it. One basic row stacks a label over its content, and the address,
 * network and asset rows build on it. The demo puts them into a bordered frame in the order a user
 * would read them, with the raw message last. Nothing here keeps state, so a row depends on its
 * props alone.
 */
import type { ComponentProps } from 'react'
import { Layout } from '@components/gallery/Layout'
import {
  Badge,
  focusRing,
  Icon,
  ScrollView,
  SizableText,
  XStack,
  YStack,
  type BadgeType,
  type SizableTextProps,
  type StackProps,
} from '@components/index'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { Token } from '@kit/components/Token/Token'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

const { eth, polygon } = presetNetworksMap

/**
 * The width is fixed at 640 but gives way to a narrower screen through maxWidth. Props come last,
 * so a caller can override any of these settings.
 */
const FakeWrapper = (props: StackProps) => (
  <YStack
    width={640}
    maxWidth="100%"
    p="$5"
    gap="$5"
    borderWidth={1}
    borderColor="$borderSubdued"
    {...props}
  />
)

/**
 * The base of the rows below. They spread their remaining props onto it, so spacing or borders can
 * be set from outside for a single row.
 */
const SignatureDetailItem = (props: StackProps) => <YStack gap="$2" {...props} />
const Label = (props: SizableTextProps) => <SizableText size="$bodyMd" color="$textSubdued" {...props} />
const Value = (props: SizableTextProps) => <SizableText size="$bodyMd" overflowWrap="anywhere" {...props} />
// Hung onto the component so that a row reads as one family in JSX. TypeScript adds such
// assignments to the type of a constant function, so no cast is needed.
SignatureDetailItem.Label = Label
SignatureDetailItem.Value = Value

/**
 * Leaves out children because each row makes its own content, and children passed in would have no
 * place there.
 */
type Item = Omit<StackProps, 'children'> & { label: string }

/**
 * The tag's name serves as its key, so names must differ within one row. Without tags the whole
 * strip is left out, as an empty one would still add the gap of the stack above it.
 */
const SignatureAddressDetailItem = ({
  label,
  address,
  tags = [],
  ...props
}: Item & { address: string; tags?: { name: string; type: BadgeType }[] }) => (
  <SignatureDetailItem {...props}>
    <SignatureDetailItem.Label>{label}</SignatureDetailItem.Label>
    <SignatureDetailItem.Value>{address}</SignatureDetailItem.Value>
    {tags.length > 0 && (
      <XStack gap="$2" flexWrap="wrap">
        {tags.map(({ name, type }) => (
          <Badge key={name} badgeType={type}>
            {name}
          </Badge>
        ))}
      </XStack>
    )}
  </SignatureDetailItem>
)

const SignatureNetworkDetailItem = ({ label, networkId, ...props }: Item & { networkId: string }) => (
  <SignatureDetailItem {...props}>
    <SignatureDetailItem.Label>{label}</SignatureDetailItem.Label>
    <XStack gap="$2" alignItems="center">
      <NetworkAvatar networkId={networkId} size="$5" />
      <SignatureDetailItem.Value>Ethereum</SignatureDetailItem.Value>
    </XStack>
  </SignatureDetailItem>
)

/**
 * The padding and the equal negative margin cancel out: the hover background reaches past the
 * text, yet the text stays in line with rows that can't be edited. The constant type keeps values
 * such as 'button' as literals, which the stack's props ask for.
 */
const editableLook = {
  role: 'button',
  p: '$1',
  m: '$-1',
  hitSlop: 6,
  borderRadius: '$2',
  userSelect: 'none',
  hoverStyle: { bg: '$bgSubdued' },
  pressStyle: { bg: '$bgActive' },
  focusVisibleStyle: { ...focusRing, outlineOffset: 0 },
  // Does nothing when pressed, for the demo has no editor to open.
  onPress: () => undefined,
} as const

/**
 * Shows a token picture beside an amount and a symbol. The optional looks are spread in with
 * "condition && object": when the condition is false, spreading false adds no props.
 */
const SignatureAssetDetailItem = ({
  type,
  label,
  showNetwork = false,
  amount,
  symbol,
  editable = false,
  tokenProps,
  ...props
}: Item & {
  /**
   * Only 'nft' makes a difference here, by setting the corner radius of the picture. Any other
   * text is the same as none.
   */
  type?: string
  showNetwork?: boolean
  /**
   * Text, not a number, so an amount of "0" is still shown. When left out, the symbol stands
   * alone, as in the NFT row of the demo.
   */
  amount?: string
  symbol: string
  /**
   * Gives the amount the look and role of a button and adds a pencil. It doesn't make the text
   * itself editable.
   */
  editable?: boolean
  /**
   * Spread last onto the picture, so it wins over the size, the network icon and the corner radius
   * that this row sets.
   */
  tokenProps?: ComponentProps<typeof Token>
}) => (
  <SignatureDetailItem {...props}>
    <SignatureDetailItem.Label>{label}</SignatureDetailItem.Label>
    <XStack gap="$3" alignItems="center">
      <Token
        size="lg"
        showNetworkIcon={showNetwork}
        {...(type === 'nft' && { borderRadius: '$2' })}
        {...tokenProps}
      />
      <YStack alignItems="flex-start">
        <XStack gap="$1" alignItems="center" {...(editable && editableLook)}>
          {amount && <SizableText size="$headingMd">{amount}</SizableText>}
          <SizableText size="$bodyLg">{symbol}</SizableText>
          {editable && <Icon name="PencilOutline" size="$4.5" color="$iconSubdued" />}
        </XStack>
        {showNetwork && (
          <SizableText size="$bodyMd" color="$textSubdued">
            Ethereum
          </SizableText>
        )}
      </YStack>
    </XStack>
  </SignatureDetailItem>
)

/**
 * The height is fixed, so long data scrolls inside the box instead of stretching the confirmation.
 */
const DataViewer = () => (
  <ScrollView height="$60" borderRadius="$3" bg="$bgSubdued">
    <SizableText p="$3" size="$bodySm">
      jason data here...
    </SizableText>
  </ScrollView>
)

/**
 * The line and the padding above set the message apart from the detail rows, using the props that
 * the basic row passes on.
 */
const SignatureMessageSection = () => (
  <SignatureDetailItem pt="$5" borderTopWidth={1} borderColor="$borderSubdued">
    <SignatureDetailItem.Label>Message</SignatureDetailItem.Label>
    <DataViewer />
  </SignatureDetailItem>
)

const ether = { networkId: eth.id, isNative: true, symbol: 'ETH' }

/**
 * Covers the variants in one frame: an editable amount with its network, an NFT without an amount,
 * an address with tags and one without, and two networks.
 */
const YourComponentDemo = () => (
  <FakeWrapper>
    <SignatureAssetDetailItem
      label="Amount"
      amount="1.5"
      symbol="ETH"
      showNetwork
      editable
      tokenProps={ether}
    />
    <SignatureAssetDetailItem type="nft" label="NFT" symbol="Sample #12" tokenProps={{ isNFT: true }} />
    <SignatureAddressDetailItem
      label="To"
      address="0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed"
      tags={[
        { name: 'First payment', type: 'warning' },
        { name: 'Contract', type: 'default' },
      ]}
    />
    <SignatureAddressDetailItem label="From" address="0xfB6916095ca1df60bB79Ce92cE3Ea74c37c5d359" />
    <SignatureNetworkDetailItem label="Network" networkId={eth.id} />
    <SignatureNetworkDetailItem label="Another network" networkId={polygon.id} />
    <SignatureMessageSection />
  </FakeWrapper>
)

export default function SignatureConfirmationGallery() {
  return (
    <Layout
      componentName="SignatureConfirmation"
      getFilePath={() => 'packages/kit/src/gallery/stories/SignatureConfirmation.tsx'}
      elements={[{ title: 'Default', element: YourComponentDemo }]}
    />
  )
}
