import { FormatError } from '../records/json/required';
import { mapOrEmpty, type JsonObject } from '../records/json/values';
import { record } from '../records/record';
import { provider } from '../state/provider';
import { parseStrokeData, type CharacterStrokes } from './parse-strokes';
import { strokePieceOf } from './stroke-piece';

/** This application cannot show how the character is written. */
export class StrokeDataMissing extends record('StrokeDataMissing', {}) {}

const missing = new StrokeDataMissing();

/** Gives a piece of the stroke data; null when it cannot be had now. */
type ReadPiece = (name: string) => Promise<JsonObject | null>;

/** Knows how characters are written. What it has read once it keeps. */
export class StrokeSource {
  private readonly pieces = new Map<string, Promise<JsonObject | null>>();
  private readonly loaded = new Map<string, CharacterStrokes | StrokeDataMissing>();

  constructor(private readonly readPiece: ReadPiece) {}

  /** Null without a connection: another try may help. */
  async load(character: string): Promise<CharacterStrokes | StrokeDataMissing | null> {
    const piece = await this.pieceOf(character);
    if (!piece) return null;
    const known = this.loaded.get(character) ?? strokesIn(piece, character);
    this.loaded.set(character, known);
    return known;
  }

  private pieceOf(character: string): Promise<JsonObject | null> {
    const name = strokePieceOf(character);
    const known = this.pieces.get(name);
    if (known) return known;
    const reading = this.readPiece(name);
    this.pieces.set(name, reading);
    void reading.then((piece) => {
      if (!piece) this.pieces.delete(name);
    });
    return reading;
  }
}

function strokesIn(piece: JsonObject, character: string): CharacterStrokes | StrokeDataMissing {
  try {
    return Object.hasOwn(piece, character) ? parseStrokeData(character, piece[character]) : missing;
  } catch (error) {
    if (error instanceof FormatError) return missing;
    throw error;
  }
}

async function fetchPiece(name: string): Promise<JsonObject | null> {
  try {
    const response = await fetch(`${import.meta.env.STROKES}${name}.json`);
    if (response.status === 404) return {};
    return response.ok ? mapOrEmpty(await response.json()) : null;
  } catch {
    return null;
  }
}

export const strokeSourceProvider = provider(
  'strokeSourceProvider',
  () => new StrokeSource(fetchPiece),
);
