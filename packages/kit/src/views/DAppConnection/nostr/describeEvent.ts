/*
 * Turns the kind number of a Nostr event into the text that titles a signing request.
 * describeEvent asks isKnown whether the number belongs to the enum, then looks it up in the
 * descriptions; any other number gets the general event text, so a site may send kinds that the
 * wallet has no words for.
 */
import { ETranslations } from '@shared/locale/ETranslations'

/** The kinds of events that the protocol names and the wallet can explain. */
export enum EEventKind {
  /**
   * These numbers are compared with the kind that stands in an event, so a member can be renamed
   * but not renumbered. Gaps are fine: 6 has no member, and describeEvent(6) gives the general
   * text.
   */
  Metadata = 0,
  Text = 1,
  RelayRec = 2,
  Contacts = 3,
  DM = 4,
  Deleted = 5,
  Reaction = 7,
  BadgeAward = 8,
  ChannelCreation = 40,
  ChannelMetadata = 41,
  ChannelMessage = 42,
  ChannelHideMessage = 43,
  Reporting = 1984,
  ZapRequest = 9734,
  Zap = 9735,
  RelayListMetadata = 10002,
  ClientAuthentication = 22242,
  NostrConnect = 24133,
  ProfileBadges = 30008,
  BadgeDefinition = 30009,
  LongFormContent = 30023,
  ApplicationSpecificData = 30078,
}

/** Names and numbers. */
export const i18nSupportEventKinds: readonly (string | EEventKind)[] = Object.values(EEventKind)

/**
 * The Record type makes the compiler ask for an entry here whenever the enum gains a member, so a
 * known kind can't end up without a title.
 */
const descriptions: Record<EEventKind, ETranslations> = {
  [EEventKind.Metadata]: ETranslations.dapp_nostr_kind_profile,
  [EEventKind.Text]: ETranslations.dapp_nostr_kind_note,
  [EEventKind.RelayRec]: ETranslations.dapp_nostr_kind_relay,
  [EEventKind.Contacts]: ETranslations.dapp_nostr_kind_contacts,
  [EEventKind.DM]: ETranslations.dapp_nostr_kind_message,
  [EEventKind.Deleted]: ETranslations.dapp_nostr_kind_delete,
  [EEventKind.Reaction]: ETranslations.dapp_nostr_kind_reaction,
  [EEventKind.BadgeAward]: ETranslations.dapp_nostr_kind_badge_award,
  [EEventKind.ChannelCreation]: ETranslations.dapp_nostr_kind_channel,
  [EEventKind.ChannelMetadata]: ETranslations.dapp_nostr_kind_channel_details,
  [EEventKind.ChannelMessage]: ETranslations.dapp_nostr_kind_channel_message,
  [EEventKind.ChannelHideMessage]: ETranslations.dapp_nostr_kind_channel_hide,
  [EEventKind.Reporting]: ETranslations.dapp_nostr_kind_report,
  [EEventKind.ZapRequest]: ETranslations.dapp_nostr_kind_zap_request,
  [EEventKind.Zap]: ETranslations.dapp_nostr_kind_zap,
  [EEventKind.RelayListMetadata]: ETranslations.dapp_nostr_kind_relays,
  [EEventKind.ClientAuthentication]: ETranslations.dapp_nostr_kind_login,
  [EEventKind.NostrConnect]: ETranslations.dapp_nostr_kind_remote,
  [EEventKind.ProfileBadges]: ETranslations.dapp_nostr_kind_badges,
  [EEventKind.BadgeDefinition]: ETranslations.dapp_nostr_kind_badge,
  [EEventKind.LongFormContent]: ETranslations.dapp_nostr_kind_article,
  [EEventKind.ApplicationSpecificData]: ETranslations.dapp_nostr_kind_app_data,
}

/**
 * Object.values of a numeric enum gives the member names as well as the numbers. The names do no
 * harm here, since includes compares without converting: 7 is found, 6 is not.
 */
const isKnown = (kind: number): kind is EEventKind => i18nSupportEventKinds.includes(kind)

/** What the site does with it, as far as its kind is known. */
export const describeEvent = (kind: number): ETranslations =>
  isKnown(kind) ? descriptions[kind] : ETranslations.dapp_nostr_event
