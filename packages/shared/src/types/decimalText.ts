/**
 * A number as servers write it, exactly. To the compiler it is any text: `readReply` sees to it that nobody's "many" is
 * shown as a balance. Empty where nobody knows.
 */
export type DecimalText = string & { readonly length: number }
