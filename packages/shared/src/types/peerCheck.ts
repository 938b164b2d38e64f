/**
 * What is known of a site at the other end of a session. Its address is its own claim: only a checked one counts, and
 * one that was proved wrong, or belongs to a known fraud, is a danger.
 */
export type PeerCheck = 'confirmed' | 'unknown' | 'false'
