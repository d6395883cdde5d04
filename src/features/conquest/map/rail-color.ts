/*
 * Chooses the stroke colour for lines and stations from the theme. High contrast overrides the
 * table and gives every rail the ink colour; otherwise the rail and the colour mode pick the
 * entry. Stations go through their line, so a dot matches the track beneath it.
 */
import type { ThemeTokens } from '../../../core/design/theme/tokens';
import type { ColorMode } from '../../../core/models/design';
import type { ConquestNetwork, ConquestStation } from '../network/conquest-network';
import type { RailLine } from '../network/network-spec';

/** Each line has the colour of its trains. */
export const railColor = (rail: RailLine, { mode, highContrast }: ThemeTokens): string =>
  highContrast ? 'var(--ink)' : colors[rail][mode];

/** A station has the colour of its first line. */
export function stationColor(
  { lines }: ConquestNetwork,
  { lineCodes }: ConquestStation,
  theme: ThemeTokens,
): string {
  // Line codes stand in the order of the network's description, so at an interchange the line
  // described first gives the colour. Ink is left for a network without lines.
  const line = lines.find(({ code }) => code === lineCodes[0]) ?? lines[0];
  return line ? railColor(line.rail, theme) : 'var(--ink)';
}

/**
 * The Record types demand both modes for each rail, so a new RailLine does not compile until it
 * has its colours here.
 */
const colors: Readonly<Record<RailLine, Readonly<Record<ColorMode, string>>>> = {
  jy: { light: '#7fb519', dark: '#a6d437' },
  g: { light: '#f39700', dark: '#ffa41c' },
  m: { light: '#e60012', dark: '#f5424d' },
  o: { light: '#e6672d', dark: '#f07c44' },
  mido: { light: '#d5262e', dark: '#ef4a52' },
  jt: { light: '#f68b1e', dark: '#ffa03c' },
  jc: { light: '#f15a22', dark: '#ff7a45' },
  ju: { light: '#0f8c4f', dark: '#2fae70' },
  nikko: { light: '#005bac', dark: '#4a8fd6' },
  oshu: { light: '#8f5ea2', dark: '#ab7fc4' },
  skTokaido: { light: '#0072bc', dark: '#3f9ede' },
  skSanyo: { light: '#0f9ac0', dark: '#3db5d8' },
  skKyushu: { light: '#d3232a', dark: '#ef5560' },
  skTohoku: { light: '#00915f', dark: '#2bb37e' },
  skHokkaido: { light: '#80278d', dark: '#a557b3' },
};
