/** Heroes, each as the figure on a token ("hero" + id) and as a head on a card ("head" + id). */
import type { HeroRow } from '../../src/core/models/heroRows';
import { creatures } from './creatures';
import { orcButcher } from './creatures/folk';
import { glow, type Picture, picture, rect } from './draw';
import { bust, type Clothes, type Person } from './people';
import { tokenHero } from './token';

const clothes: Record<string, Clothes> = {
  Warrior: 'armour',
  Knight: 'plate',
  Tank: 'plate',
  Archer: 'cloak',
  Assassin: 'cloak',
  Magic: 'robe',
  Auxiliary: 'tunic',
};

const cloth = ['#8a3b3b', '#3b5a8a', '#3f7048', '#6a3f8a', '#a8752f', '#2f7078', '#8a4a68'];

/** Hair, hair colour and beard of those whose story or sex tells; the rest comes from their name. */
const traits: Record<string, Partial<Person>> = {
  10101: { hair: 'short02', hairColour: '#b9a05f' },
  10102: { hair: 'short13', hairColour: '#afafaf' },
  10103: { hair: 'long15', hairColour: '#cb6820' },
  10104: { hair: 'short05', hairColour: '#1a1a1e' },
  10105: { hair: 'short08', hairColour: '#afafaf', beard: true },
  10112: { hair: 'long05', hairColour: '#bfe3f0' },
  10121: { hair: 'short04', hairColour: '#562306', beard: true },
  10123: { hair: 'long16', hairColour: '#e5d7a3' },
  10132: { hair: 'short06', hairColour: '#796a45' },
  10143: { hair: 'long14', hairColour: '#ab2a18' },
  10201: { hair: 'long07', hairColour: '#6a4e35' },
  10202: { hair: 'short19' },
  10203: { hair: 'short10', hairColour: '#d8d0c0' },
  10204: { hair: 'short16', hairColour: '#2a1a30', skin: '#c99aa8' },
  10233: { hair: 'short11', hairColour: '#1a1a1e' },
  10242: { hair: 'long08', hairColour: '#f2e2a8' },
  10251: { hair: 'long20', hairColour: '#592454' },
  10301: { hair: 'short14', hairColour: '#8a8a8a', beard: true },
  10302: { hair: 'long09', hairColour: '#d4d8ea' },
  10303: { hair: 'long23', hairColour: '#dba3be' },
  10401: { hair: 'short07', hairColour: '#e8e4dc', beard: true },
  10502: { hair: 'long10', hairColour: '#ab2a18' },
  10601: { hair: 'short01', hairColour: '#cb6820' },
  10602: { hair: 'long21', hairColour: '#34406a' },
  10622: { hair: 'long18', hairColour: '#85c2c6' },
  10632: { hair: 'short17', hairColour: '#ab4a18', beard: true },
  10641: { hair: 'long25', hairColour: '#ac6511' },
  10643: { hair: 'long24', hairColour: '#562306' },
  10803: { hair: 'short16', hairColour: '#e8e4dc', beard: true },
  11001: { hair: 'long04', hairColour: '#d4d8ea' },
  11003: { hair: 'long13', hairColour: '#3eac7c' },
};

export function heroPictures(rows: Record<string, HeroRow>): Record<string, Picture> {
  const pictures: Record<string, Picture> = {
    // The butcher's face after two kills, and after five
    hero10341B: tokenHero(orcButcher(1)),
    hero10341H: tokenHero(orcButcher(2)),
  };
  for (const [id, row] of Object.entries(rows)) {
    const body = heroBust(id, row);
    // Of these only a few show at a time, of the heads many, but of the camp's owner only one.
    pictures[`hero${id}`] = { ...tokenHero(body), sheet: `hero${id}` };
    const head = card(`<g transform="translate(-3 3) scale(.157)">${body}</g>`, '#5d7a9c', '#2c3a52');
    pictures[`head${id}`] = picture(120, 120, head, { density: 1.5, sheet: `heads${id.slice(0, 3)}` });
  }
  return pictures;
}

/** The whole bust, 800 units wide. */
export function heroBust(id: string, { Name, Profession, Tags }: HeroRow): string {
  return (
    creatures[id]?.() ??
    bust({
      seed: Name,
      clothes: clothes[Profession] ?? 'tunic',
      colour: cloth[Number(id) % cloth.length],
      pointedEars: 'Elf' in Tags,
      ...traits[id],
    })
  );
}

/** What leans out of the card is cut off at its rounded corners. */
function card(content: string, middle: string, edge: string): string {
  return `${glow('card', middle, edge)}<clipPath id="cut">${rect(0, 0, 120, 120, 16, '')}</clipPath>
    <g clip-path="url(#cut)">${rect(0, 0, 120, 120, 0, 'fill="url(#card)"')}${content}</g>`;
}
