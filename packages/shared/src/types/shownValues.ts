/**
 * What the wallet only shows, and what strangers have a hand in: whoever makes a token may give it any name and any
 * worth. `readReply` takes each for what it can be read as. What can't be read counts as missing, and never refuses the
 * record around it. A number that lost its last digits on the way says enough.
 */
export type ShownText = string & { readonly length: number }

/** A decimal number. */
export type ShownDecimal = string & { readonly length: number }

export type ShownNumber = number & { readonly toFixed: unknown }
