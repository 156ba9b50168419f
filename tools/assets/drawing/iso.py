# Isometric block-builder prototype: primitives -> shaded polygons -> SVG
import math, json
C=math.cos(math.radians(30)); S=0.5
def P(x,y,z): return ((x-y)*C, (x+y)*S - z)
def shade(hexc,f):
    r,g,b=[int(hexc[i:i+2],16) for i in (1,3,5)]
    if f<=1: r,g,b=[int(c*f) for c in (r,g,b)]
    else: r,g,b=[int(c+(255-c)*(f-1)) for c in (r,g,b)]
    return f"#{r:02x}{g:02x}{b:02x}"
class Iso:
    def __init__(s): s.faces=[]   # (depth, pts, fill)
    def poly(s,pts3,fill,order,extra=''):
        s.faces.append((order,[P(*p) for p in pts3],fill,extra))
    def box(s,x,y,z,w,d,h,c,top=None,o=None,stones=False):
        o=(x+y+w/2+d/2)+z*0.01 if o is None else o
        L=shade(c,.95); R=shade(c,.68); T=top or shade(c,1.25)
        s.poly([(x,y+d,z),(x+w,y+d,z),(x+w,y+d,z+h),(x,y+d,z+h)],L,(o,1))
        s.poly([(x+w,y,z),(x+w,y+d,z),(x+w,y+d,z+h),(x+w,y,z+h)],R,(o,1))
        s.poly([(x,y,z+h),(x+w,y,z+h),(x+w,y+d,z+h),(x,y+d,z+h)],T,(o,2))
        if stones:
            n=int(h/6)
            for i in range(n):
                zz=z+3+i*6
                for j in range(int(w/9)):
                    a=x+2+j*9+(i%2)*4
                    if a+5<x+w: s.poly([(a,y+d,zz),(a+5,y+d,zz),(a+5,y+d,zz+2.4),(a,y+d,zz+2.4)],shade(c,.86),(o,3))
                for j in range(int(d/9)):
                    a=y+2+j*9+(i%2)*4
                    if a+5<y+d: s.poly([(x+w,a,zz),(x+w,a+5,zz),(x+w,a+5,zz+2.4),(x+w,a,zz+2.4)],shade(c,.6),(o,3))
    def hip(s,x,y,z,w,d,h,c,ov=3,o=None):
        o=(x+y+w/2+d/2)+z*0.01 if o is None else o
        x-=ov;y-=ov;w+=2*ov;d+=2*ov
        ax,ay=x+w/2,y+d/2
        s.poly([(x,y,z),(x+w,y,z),(ax,ay,z+h)],shade(c,.8),(o,4))
        s.poly([(x,y,z),(x,y+d,z),(ax,ay,z+h)],shade(c,1.1),(o,4))
        s.poly([(x,y+d,z),(x+w,y+d,z),(ax,ay,z+h)],shade(c,1.0),(o,5))
        s.poly([(x+w,y,z),(x+w,y+d,z),(ax,ay,z+h)],shade(c,.7),(o,5))
        for k in (1,2,3):
            t=k/4
            a=(x+(ax-x)*t,y+d+(ay-y-d)*t,z+h*t); b=(x+w+(ax-x-w)*t,y+d+(ay-y-d)*t,z+h*t)
            s.poly([a,b,(b[0],b[1],b[2]+1),(a[0],a[1],a[2]+1)],shade(c,.85),(o,6))
            b2=(x+w+(ax-x-w)*t,y+(ay-y)*t,z+h*t)
            s.poly([b,b2,(b2[0],b2[1],b2[2]+1),(b[0],b[1],b[2]+1)],shade(c,.58),(o,6))
    def gable(s,x,y,z,w,d,h,c,wall='#d9c7a0',ov=3,o=None): # ridge along x
        o=(x+y+w/2+d/2)+z*0.01 if o is None else o
        ym=y+d/2
        s.poly([(x+w,y,z),(x+w,y+d,z),(x+w,ym,z+h)],shade(wall,.7),(o,4))
        X0,X1=x-ov,x+w+ov
        s.poly([(X0,y-ov,z-1),(X1,y-ov,z-1),(X1,ym,z+h),(X0,ym,z+h)],shade(c,.75),(o,4))
        s.poly([(X0,y+d+ov,z-1),(X1,y+d+ov,z-1),(X1,ym,z+h),(X0,ym,z+h)],c,(o,5))
        for k in (1,2,3):
            t=k/4; yy=y+d+ov+(ym-y-d-ov)*t; zz=z-1+(h+1)*t
            s.poly([(X0,yy,zz),(X1,yy,zz),(X1,yy,zz+1.2),(X0,yy,zz+1.2)],shade(c,.82),(o,6))
    def crenel(s,x,y,z,w,d,c,n=4,t=4,h=5):
        for i in range(n):
            a=x+i*(w-t)/(n-1); s.box(a,y,z,t,t,h,c,o=x+y+z*.01+i*.1); 
        for i in range(1,n):
            b=y+i*(d-t)/(n-1); s.box(x,b,z,t,t,h,c,o=x+y+z*.01+i*.1)
        for i in range(1,n):
            b=y+i*(d-t)/(n-1); s.box(x+w-t,b,z,t,t,h,c,o=x+y+w+d+i*.1+z*.01)
        for i in range(1,n-1):
            a=x+i*(w-t)/(n-1); s.box(a,y+d-t,z,t,t,h,c,o=x+y+w+d+i*.1+z*.01)
    def win(s,x,y,z,side,w=4,h=7,c='#ffd36b',o=0):
        if side=='L': s.poly([(x,y,z),(x+w,y,z),(x+w,y,z+h),(x+w/2,y,z+h+2.5),(x,y,z+h)],c,(o,7))
        else: s.poly([(x,y,z),(x,y+w,z),(x,y+w,z+h),(x,y+w/2,z+h+2.5),(x,y,z+h)],shade(c,.8),(o,7))
    def tower(s,x,y,z,w,h,c,roof,rh=None):
        s.box(x,y,z,w,w,h,c,stones=True); s.box(x-2,y-2,z+h,w+4,w+4,4,shade(c,1.08),o=x+y+w+z*.01+.02)
        s.hip(x-1,y-1,z+h+4,w+2,w+2,rh or w*1.5,roof,ov=1,o=x+y+w+z*.01+.04)
        o=x+y+w+z*.01; s.win(x+w/2-2,y+w,z+h*.55,'L',o=o); s.win(x+w,y+w/2-2,z+h*.55,'R',o=o)
    def flag(s,x,y,z,c,h=16):
        a=P(x,y,z);b=P(x,y,z+h)
        s.faces.append(((9999,1),[a,(a[0]+1,a[1]),(b[0]+1,b[1]),b],'#6b4a2b',''))
        s.faces.append(((9999,2),[b,(b[0]+12,b[1]+3),(b[0]+9,b[1]+5.5),(b[0]+12,b[1]+8),(b[0],b[1]+8)],c,''))
    def svg(s,ox=0,oy=0,sc=1):
        out=[]
        for o,pts,fill,ex in sorted(s.faces,key=lambda f:f[0]):
            p=' '.join(f"{ox+x*sc:.1f},{oy+y*sc:.1f}" for x,y in pts)
            out.append(f'<polygon points="{p}" fill="{fill}" stroke="{shade(fill,.72)}" stroke-width="{.5*sc:.2f}" stroke-linejoin="round" {ex}/>')
        return '\n'.join(out)
STONE='#b9b2a6';ROOF='#3c6ea5';RED='#b8483a';WOOD='#8a5a33';PLA='#e4d3ad'
def shadow(i,x,y,w,d): i.poly([(x-3,y-3,0),(x+w+14,y-3,0),(x+w+14,y+d+3,0),(x-3,y+d+3,0)],'#274a1c',(-1,0),'opacity=".35" ')
def castle():
    i=Iso(); shadow(i,0,0,96,96)
    i.box(0,0,0,96,96,8,'#9a9488',stones=True,o=-.5)
    for x,y in((4,4),): i.tower(x,y,8,16,52,STONE,ROOF)
    i.box(10,10,8,76,76,26,STONE,stones=True,o=40); i.crenel(10,10,34,76,76,STONE,n=8)
    i.tower(76,4,8,16,50,STONE,ROOF); i.tower(4,76,8,16,50,STONE,ROOF)
    i.box(28,28,34,40,40,34,'#c9c1b2',stones=True,o=150); i.crenel(28,28,68,40,40,'#c9c1b2',n=5)
    i.hip(34,34,70,28,28,40,RED,o=190)
    i.win(40,68,46,'L',5,9,o=151);i.win(52,68,46,'L',5,9,o=151);i.win(68,40,46,'R',5,9,o=151);i.win(68,52,46,'R',5,9,o=151)
    i.poly([(40,86,8),(56,86,8),(56,86,24),(48,86,30),(40,86,24)],'#4a2f1c',(160,0)); 
    i.tower(76,76,8,16,50,STONE,ROOF); i.flag(48,48,109,'#e9b949',20)
    return i
def house(roof=RED,w=40,d=34,h=18,ch=True):
    i=Iso(); shadow(i,0,0,w,d); i.box(0,0,0,w,d,5,'#9a9488',stones=True); i.box(1,1,5,w-2,d-2,h,PLA,o=w/2+d/2+.1)
    for t in (1,w/2-1,w-4): i.poly([(t,d-1,5),(t+2.5,d-1,5),(t+2.5,d-1,5+h),(t,d-1,5+h)],WOOD,(w/2+d/2+.1,6))
    for t in (1,d/2-1,d-4): i.poly([(w-1,t,5),(w-1,t+2.5,5),(w-1,t+2.5,5+h),(w-1,t,5+h)],shade(WOOD,.7),(w/2+d/2+.1,6))
    i.win(7,d-1,11,'L',o=w/2+d/2+.2); i.win(w-12,d-1,11,'L',o=w/2+d/2+.2)
    i.gable(1,1,5+h,w-2,d-2,20,roof,PLA,o=w/2+d/2+.5)
    if ch: i.box(8,8,5+h+8,6,6,18,'#8f8579',o=w/2+d/2+.4)
    return i
def tower(): 
    i=Iso(); shadow(i,0,0,24,24); i.tower(2,2,0,20,58,STONE,ROOF,34); i.flag(12,12,96,'#c8463c',12); return i
def barracks():
    i=Iso(); shadow(i,0,0,60,44); i.box(0,0,0,60,44,22,STONE,stones=True); i.crenel(0,0,22,60,44,STONE,n=6); i.gable(6,6,24,48,32,18,'#7a3b34',STONE,o=60)
    i.poly([(24,44,0),(36,44,0),(36,44,13),(30,44,18),(24,44,13)],'#4a2f1c',(53,7)); i.flag(6,40,27,'#c8463c'); i.flag(54,40,27,'#c8463c'); return i
def farm():
    i=Iso()
    for r in range(5):
        i.poly([(0,r*9,0),(58,r*9,0),(58,r*9+7,0),(0,r*9+7,0)],'#7b5b2e',(-1,0))
        for k in range(11): i.box(1+k*5,r*9+2,0,3,3,7,'#e0b43c',o=k+r)
    j=house('#c58b3a',22,20,12,False)
    for o,p,f,e in j.faces:
        dx,dy=P(62,10,0); i.faces.append(((o[0]+80,o[1]) if o[0]>=0 else o,[(a+dx,b+dy) for a,b in p],f,e))
    return i


from .paint import Picture, recipe


@recipe
def building(kind="house", colour="", size=150):
    i = house(colour or RED) if kind == "house" else globals()[kind]()
    points = [p for f in i.faces for p in f[1]]
    left, right = min(p[0] for p in points) - 1, max(p[0] for p in points) + 1
    top, bottom = min(p[1] for p in points) - 1, max(p[1] for p in points) + 1
    s = size / (right - left)
    return Picture(size, round((bottom - top) * s), i.svg(-left * s, -top * s, s))
