/*
 * Turns the data kept of a signed transaction into one row with a logo, a title and, on the right,
 * the amounts. TransactionData chooses an item by the type of the data, the item chooses logo and
 * title, and ItemRow lays them out. Amounts go through Amount, which puts the sign in front,
 * cleans the symbol and adds the namesake hint, so that the items show them alike. None of the
 * components keeps state.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Icon, Image, SizableText, XStack, YStack, type SizableTextProps } from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { NamesakeContract } from '@kit/components/Token/NamesakeContract'
import { Token } from '@kit/components/Token/Token'
import { useEarnTxLabel } from '@kit/hooks/useEarnTxLabel'
import { ETransactionType } from '@shared/enums/transactionType'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { SignedTransactionData } from '@shared/types/signatureRecords'

/**
 * Extract picks the member of the union with this type, so an item can read fields such as
 * isUnlimited without checking the type again.
 */
type DataOf<Type extends ETransactionType> = Extract<SignedTransactionData, { type: Type }>
/**
 * Send data has just the shape that the other kinds need for one side of a transaction, so
 * approvals and both sides of an exchange are passed as this too.
 */
type TokenAmount = Pick<DataOf<ETransactionType.SEND>, 'token' | 'amount'>
type Exchange = { send?: TokenAmount; receive?: TokenAmount }

type ItemRowProps = { icon: ReactNode; title: string; children?: ReactNode }

/**
 * Without children the right column is left out altogether, as for contract interactions. With
 * them it takes at most 60% of the width, so a long amount can't push the title away.
 */
const ItemRow = ({ icon, title, children }: ItemRowProps) => (
  <XStack alignItems="center" gap="$3">
    {icon}
    <SizableText size="$bodyLgMedium" flexGrow={1} flexShrink={1}>
      {title}
    </SizableText>
    {children && (
      <YStack alignItems="flex-end" minWidth={0} maxWidth="60%">
        {children}
      </YStack>
    )}
  </XStack>
)

/**
 * The token may be missing, since an exchange can lack both sides; every field is then undefined
 * and the logo is still rendered.
 */
const TokenLogo = ({ token }: { token?: TokenAmount['token'] }) => (
  <Token
    tokenImageUri={token?.logoURI}
    symbol={token?.symbol}
    networkId={token?.networkId}
    tokenAddress={token?.address}
    isNative={token?.isNative}
  />
)

type AmountProps = SizableTextProps & { change: TokenAmount; sign: '+' | '-'; isUpperCase?: boolean }

/**
 * The sign is joined to the amount as text, so the amount has to come without one: '1.5' with '-'
 * becomes '-1.5' and reads '-1.5 ETH'. The remaining props are spread after the defaults, which
 * lets a caller replace size or color.
 */
function Amount({ change: { amount, token }, sign, isUpperCase, ...props }: AmountProps) {
  const symbol = cleanTokenSymbol(token.symbol)
  const tokenSymbol = isUpperCase ? symbol.toUpperCase() : symbol
  return (
    <>
      <NumberSizeableTextWrapper
        size="$bodyLgMedium"
        textAlign="right"
        numberOfLines={1}
        maxWidth="100%"
        hideValue
        formatter="balance"
        formatterOptions={{ tokenSymbol, showPlusMinusSigns: true }}
        {...props}
      >
        {`${sign}${amount}`}
      </NumberSizeableTextWrapper>
      <NamesakeContract token={token} />
    </>
  )
}

function SendTransactionItem({ data }: { data: DataOf<ETransactionType.SEND> }) {
  const { formatMessage } = useIntl()
  return (
    <ItemRow
      icon={<TokenLogo token={data.token} />}
      title={formatMessage({ id: ETranslations.transaction_send })}
    >
      <Amount change={data} sign="-" isUpperCase />
    </ItemRow>
  )
}

/**
 * An unlimited approval has no meaningful number to show, so a translated word takes the place of
 * the amount, and the namesake hint that Amount would add goes with it.
 */
function ApproveTransactionItem({ data }: { data: DataOf<ETransactionType.APPROVE> }) {
  const { formatMessage } = useIntl()
  return (
    <ItemRow
      icon={<TokenLogo token={data.token} />}
      title={formatMessage({ id: ETranslations.transaction_approve })}
    >
      {data.isUnlimited ? (
        <SizableText size="$bodyLgMedium" textAlign="right">
          {formatMessage({ id: ETranslations.swap_page_provider_approve_amount_un_limit })}
        </SizableText>
      ) : (
        <Amount change={data} sign="-" isUpperCase />
      )}
    </ItemRow>
  )
}

/** What came in stands above what it cost. */
function ExchangeItem({ title, send, receive }: Exchange & { title: string }) {
  // The logo is that of the received token, or of the sent one when nothing came in. Next to a
  // received amount the sent one is smaller and subdued; alone it keeps the default look, as it is
  // then the main figure.
  return (
    <ItemRow icon={<TokenLogo token={(receive ?? send)?.token} />} title={title}>
      {receive && <Amount change={receive} sign="+" color="$textSuccess" />}
      {send && <Amount change={send} sign="-" {...(receive && { size: '$bodyMd', color: '$textSubdued' })} />}
    </ItemRow>
  )
}

/** What it was to bring isn't what came. */
function SwapTransactionItem({ data }: { data: DataOf<ETransactionType.SWAP> }) {
  const { formatMessage } = useIntl()
  // Of the receiving side only the symbol is shown, after an arrow, and its amount is left out. As
  // no Amount is rendered for that token, its NamesakeContract has to be added here by hand.
  const { send, receive } = data
  return (
    <ItemRow
      icon={<TokenLogo token={receive.token} />}
      title={formatMessage({ id: ETranslations.swap_page_swap })}
    >
      <Amount change={send} sign="-" />
      <SizableText size="$bodyMd" color="$textSubdued" textAlign="right">
        {`→ ${cleanTokenSymbol(receive.token.symbol)}`}
      </SizableText>
      <NamesakeContract token={receive.token} />
    </ItemRow>
  )
}

function EarnLidoTransactionItem({ data }: { data: DataOf<ETransactionType.EARN> }) {
  const { label, send, receive } = data
  return <ExchangeItem title={useEarnTxLabel()(label)} {...{ send, receive }} />
}

function ContractInteractionTransactionItem() {
  const { formatMessage } = useIntl()
  const globe = (
    <Image.Fallback bg="$bgStrong">
      <Icon name="GlobusOutline" size="$6" color="$iconSubdued" />
    </Image.Fallback>
  )
  // Image gets no source, only the globe as its fallback, in the place where the other rows have a
  // token logo.
  return (
    <ItemRow
      icon={<Image size="$10" borderRadius="$full" fallback={globe} />}
      title={formatMessage({ id: ETranslations.transaction__contract_interaction })}
    />
  )
}

/** What a signed transaction did. Of a kind that isn't known there is nothing to say. */
export function TransactionData({ data }: { data: SignedTransactionData }) {
  // Each case narrows the data to the variant its item expects. A new transaction type needs a
  // case here, or its card stays without a row.
  switch (data.type) {
    case ETransactionType.SEND:
      return <SendTransactionItem data={data} />
    case ETransactionType.APPROVE:
      return <ApproveTransactionItem data={data} />
    case ETransactionType.SWAP:
      return <SwapTransactionItem data={data} />
    case ETransactionType.EARN:
      return <EarnLidoTransactionItem data={data} />
    case ETransactionType.CONTRACT_INTERACTION:
      return <ContractInteractionTransactionItem />
    default:
      return null
  }
}
