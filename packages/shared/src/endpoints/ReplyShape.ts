/**
 * What something in a server's answer has to be:
 * - "text", "decimal", "number", "flag", "null", "any", "=" and the very text, or the name of a shape;
 * - a list, by the shape of its rows; several shapes stand for as many values in that order;
 * - a record, by its fields. "?" at the end of a name: it may be missing. "*" stands for all other fields, and "|"
 *   alone for one of several shapes.
 */
export type ReplyShape = string | readonly ReplyShape[] | { readonly [field: string]: ReplyShape }
