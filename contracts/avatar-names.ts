/**
 * Turns a typed first name into a stable key and a presentation, so that different spellings lead
 * to the same result. The name table is text, which the first lookup parses into a map from each
 * spelling to its name. A typed name is folded in the same way as the table, then its first words
 * are looked up, the longest run first. If none is known, a beginning such as "abu" is cut off and
 * the rest goes through the same lookup. A name that is still unknown gets its normalized text as
 * its key. Comparing two names directly needs no table.
 */
export type Presentation =
  'masculine' | 'feminine' | 'masculineAnywhere' | 'feminineAnywhere' | 'unrestricted';
/**
 * Each presentation holds one long string, in which ", " separates the names. The record type
 * makes a table without one of the five presentations a compile error.
 */
type NameTable = Record<Presentation, string>;
/**
 * The key is in folded form, and it need not stand in the table: "Abu Ali" gives "abu ali". For
 * such a name the presentation comes from the beginning, not from the name behind it.
 */
export type KnownName = { key: string; presentation: Presentation };

/**
 * Common first names. The spellings of a name are separated by "|" and share the first one as their
 * key. They get the same face, and guests whose names differ only in spelling count as one person.
 */
export const AVATAR_NAMES: NameTable = {
  masculine: `
    abbas|عباس, abboud|عبود|aboud, abdo|عبده|عبدو, abdullah|عبد الله|عبدالله|abdallah,
    abdulrahman|عبد الرحمن|عبدالرحمن|abdul rahman|abdel rahman|abd al rahman|abderrahman,
    adel|عادل|adil, adham|أدهم, adnan|عدنان, ahmad|أحمد|ahmed|achmed|ahmet, akram|أكرم,
    alaa eddine|علاء الدين|علاءالدين|alaaeddine|aladdin|alaattin, ali|علي|aly, amer|عامر,
    amjad|أمجد, ammar|عمار, amr|عمرو, anas|أنس|anass, anwar|أنور|anouar, asaad|أسعد,
    ashraf|أشرف|achraf, ata|عطا, ayham|أيهم, ayman|أيمن|aymen|aiman, aziz|عزيز, badr|بدر|bader,
    bahaa|بهاء, bakr|بكر|baker|bekir, bandar|بندر, basel|باسل|bassel|basil, bashar|بشار,
    bashir|بشير|bachir, bassam|بسام, bilal|بلال|belal, charbel|شربل,
    dawud|داود|داوود|daoud|dawood|davut, ezzeddine|عز الدين|عزالدين|azzedine|izzettin,
    fadel|فاضل|fadil, fadi|فادي|fady, fahd|فهد|fahad, faisal|فيصل|faysal|faycal, fares|فارس|faris,
    farid|فريد|fareed, farouk|فاروق|faruk|farooq, fathi|فتحي, fattah|فتاح, fawaz|فواز,
    fawzi|فوزي|faouzi, fayez|فايز, firas|فراس|feras, ghaith|غيث, ghassan|غسان, ghazi|غازي,
    ghiath|غياث, habib|حبيب, hadi|هادي, haidar|حيدر|haydar|haider|hayder, haitham|هيثم|haytham,
    hakim|حكيم, hamad|حمد, hamed|حامد, hamid|حميد|hameed, hamoudi|حمودي|hammoudi|حمودة|حمادة|hamada,
    hamza|حمزة|hamzah|hamzeh, hani|هاني|hany, hareth|حارث|الحارث|harith, hasan|حسن|hassan,
    hatem|حاتم|hatim, hazem|حازم|hazim, hisham|هشام|hicham|hesham, hosni|حسني|husni,
    hossam|حسام|hussam|husam|houssam|hosam,
    hussein|حسين|hussain|husein|hossein|husain|huseyin|hocine, idris|إدريس|idriss|driss,
    ihab|إيهاب|ehab, imad|عماد|emad, issam|عصام|essam|isam, issa|عيسى|aissa, iyad|إياد|eyad,
    jabbar|جبار, jaber|جابر, jad|جاد, jafar|جعفر|jaafar|cafer, jalal|جلال|galal|celal,
    jamal|جمال|gamal|djamel|jamel|cemal, jamil|جميل|jameel|cemil, jassem|جاسم|jasim|jassim,
    jawad|جواد|jaouad|cevat, jumaa|جمعة, kamal|كمال|kemal, kamel|كامل|kamil, karam|كرم,
    kazem|كاظم|kadhim|kazim, khalaf|خلف, khaled|خالد|khalid|chaled|halit, khalifa|خليفة,
    khodr|خضر|khidr|khoder, laith|ليث|layth|leith, latif|لطيف, loay|لؤي|louay|luay,
    lutfi|لطفي|lotfi, mahdi|مهدي|mehdi, maher|ماهر|mahir, mahmoud|محمود|mahmud|mahmut,
    majdi|مجدي|magdy, majed|ماجد|majid, majeed|مجيد, malek|مالك|malik, mamdouh|ممدوح, mamoun|مأمون,
    mansour|منصور|mansur, maroun|مارون, marwan|مروان|marouane, mazen|مازن|mazin, medhat|مدحت|mithat,
    moaz|معاذ|muaz|muath|mouad, mohammad|محمد|mohammed|mohamed|muhammad|mohamad|muhammed|mhd,
    mohannad|مهند|muhannad|mohanad, mohsen|محسن|muhsin, mokhtar|مختار, mounir|منير|munir,
    muayad|مؤيد|moayad, mulham|ملهم, munther|منذر|monzer|mounzer, murtada|مرتضى, musab|مصعب|mosab,
    mutaz|معتز|moataz|motaz, nabil|نبيل|nabeel, nader|نادر|nadir, najib|نجيب|nagib, naji|ناجي,
    nasser|ناصر|naser|nacer, nawaf|نواف, nayef|نايف, nizar|نزار, nouh|نوح|nuh,
    noureddine|نور الدين|نورالدين|nour eddine|nur al din|nureddin|nurettin, numan|نعمان,
    obada|عبادة, obaida|عبيدة|ubaida, odai|عدي|uday, omar|عمر|umar|omer, osama|أسامة|usama|oussama,
    qader|قادر, qais|قيس|kais|qays, qusay|قصي|qusai|kusai, rabih|ربيع|rabie,
    radwan|رضوان|redouane|ridwan, raed|رائد|raid, rafat|رأفت|raafat, rafik|رفيق|rafiq|refik,
    rajab|رجب|ragab|recep, ramadan|رمضان|ramazan, ramez|رامز|ramiz, rami|رامي|ramy,
    ramzi|رمزي|ramzy, raouf|رؤوف, rashed|راشد, rashid|رشيد|rachid|rasheed, razzaq|رزاق|razak,
    riad|رياض|riyad|ryad, saad|سعد, sabri|صبري, sadiq|صادق|sadik|sadek, safwan|صفوان,
    said|سعيد|saeed|sait, saif|سيف|seif|sayf, sajjad|سجاد, salah|صلاح|selahattin, saleh|صالح|salih,
    salem|سالم, salman|سلمان, samer|سامر, sattar|ستار, saud|سعود, sayed|سيد|السيد,
    shadi|شادي|chadi|shady, shaker|شاكر, shams eddine|شمس الدين|chamseddine,
    sharif|شريف|sherif|cherif, sobhi|صبحي|subhi, suhail|سهيل|souhail|suheil,
    suleiman|سليمان|sulaiman|soliman|sleiman|slimane|suleyman, taha|طه, taim|تيم|taym, talal|طلال,
    talha|طلحة, tamer|تامر, thamer|ثامر, tamim|تميم, tarek|طارق|tariq|tarik|tareq,
    tawfik|توفيق|tawfiq|toufik|taoufik|tevfik, thaer|ثائر, turki|تركي, waddah|وضاح, wadih|وديع,
    wael|وائل, wafiq|وفيق|wafik, wahab|وهاب, wahbi|وهبي, wahib|وهيب, wahid|وحيد|waheed, wajih|وجيه,
    wajdi|وجدي, walid|وليد|waleed|oualid, wasef|واصف|wasif, wasfi|وصفي,
    wassim|وسيم|wasim|waseem, yahya|يحيى|yahia|yehia, yaman|يمان, yamen|يامن,
    yasser|ياسر|yaser|yasir, yassin|ياسين|yasin|yassine, yazan|يزن, yazid|يزيد,
    younes|يونس|younis|yunus, zaher|زاهر, zaid|زيد|zayd|zeid, zaki|زكي,
    ziad|زياد|ziyad|zyad, zuhair|زهير|zouhair|zuheir
  `,
  feminine: `
    abeer|عبير|abir, afaf|عفاف, ahlam|أحلام, aida|عايدة, aisha|عائشة|aicha|aysha|ayse,
    alia|علياء|aliya, عالية, amal|أمل|amel|emel, آمال, amani|أماني, amina|أمينة|emine, amna|آمنة,
    amira|أميرة|ameera, areej|أريج|arij, arwa|أروى, asma|أسماء|asmaa|esma, aya|آية, azza|عزة,
    badria|بدرية, basma|بسمة, batoul|بتول|batul|betul, bayan|بيان, bisan|بيسان,
    bushra|بشرى|bouchra|busra, dalal|دلال, dalia|داليا, dania|دانيا|دانية, dima|ديما|deema,
    doaa|دعاء|duaa, doha|ضحى|duha, dounia|دنيا|dunya, elham|إلهام|ilham,
    esraa|إسراء|israa|isra|esra, fadia|فادية, fadwa|فدوى, farah|فرح, farida|فريدة, faten|فاتن|fatin,
    fatima|فاطمة|fatma|fatme|fatimah|fatema, fawzia|فوزية, fayrouz|فيروز|fairouz, ghada|غادة,
    ghazal|غزل, ghina|غنى, habiba|حبيبة, hadeel|هديل|hadil, hafsa|حفصة, haifa|هيفاء,
    hajar|هاجر|hager, hala|هالة, هلا, halima|حليمة, hanaa|هناء, hana|هنا, hanan|حنان|hanane,
    haneen|حنين|hanin, hawraa|حوراء, hayat|حياة, haya|هيا, heba|هبة|hiba, hind|هند|hend,
    houria|حورية, huda|هدى|hoda|houda, ibtisam|ابتسام|ebtisam, ikram|إكرام, iman|إيمان|eman|imane,
    inas|إيناس|enas, jamila|جميلة|cemile, jihan|جيهان|gihan, joumana|جمانة|jumana, karima|كريمة,
    kawthar|كوثر|kaoutar, khadija|خديجة|khadeeja|hatice, khawla|خولة|khaoula, khuloud|خلود|kholoud,
    kinda|كندة, lamar|لمار, lama|لمى|لما, lamia|لمياء|lamya, lamis|لميس, latifa|لطيفة, layan|ليان,
    lubna|لبنى|loubna|lobna, lujain|لجين, maha|مها, mais|ميس, malak|ملاك, ملك|melek, malika|مليكة,
    manal|منال, maram|مرام, marwa|مروة|merve, mayada|ميادة, maysa|ميساء, maysoun|ميسون|maysoon,
    munira|منيرة, nabila|نبيلة, nada|ندى, nagham|نغم, naima|نعيمة, najat|نجاة, najla|نجلاء,
    najwa|نجوى|nagwa, nariman|ناريمان, nawal|نوال, nermin|نرمين|nermeen, nesma|نسمة,
    nisreen|نسرين|nisrine|nesrin, noha|نهى|nuha, ola|علا, oumaima|أميمة|umaima, rabab|رباب,
    rabia|رابعة, rachida|رشيدة, raghad|رغد, rahaf|رهف, rahma|رحمة, rana|رنا, raneem|رنيم|ranim,
    rania|رانيا, rasha|رشا, rawan|روان, razan|رزان, reem|ريم|rim, reham|ريهام|riham,
    rima|ريما|reema, rola|رولا|rula, ruba|ربى|ربا, ruqaya|رقية|rokaya|ruqayya, safia|صفية|safiya,
    safaa|صفاء, آلاء, حلا, jouri|جوري|joury, layal|ليال, marah|مرح, mayar|ميار, rama|راما,
    ritaj|ريتاج, roaa|رؤى, رهام,
    sahar|سحر, salma|سلمى|selma, salwa|سلوى, samah|سماح, samar|سمر, sama|سما, samia|سامية,
    samiha|سميحة, samira|سميرة|sameera, sana|سناء|sanaa, sawsan|سوسن, shadia|شادية, shahad,
    shahd|شهد, shaimaa|شيماء|chaima|chaimae|shaima, sham|شام, shatha|شذى|shaza, sheikha|شيخة,
    shirin|شيرين|sherin|shereen, sidra|سدرة|سيدرا, siham|سهام|seham, sondos|سندس, suad|سعاد|souad,
    suhair|سهير, suha|سهى|soha, sulaf|سلاف, sumaya|سمية|soumaya|sumeyye, tala|تالا,
    tasnim|تسنيم|tasneem, thanaa|ثناء, waad|وعد, wafaa|وفاء|wafa, wahiba|وهيبة, walaa|ولاء,
    warda|وردة, wasan|وسن, widad|وداد, wijdan|وجدان, wisal|وصال,
    yara|يارا, yusra|يسرى|yousra, zahra|زهراء|zehra, zohra|زهرة,
    zeinab|زينب|zainab|zaynab|zeineb|zeynep|zineb, zeina|زينة|زينا|zena
  `,
  // Names that are also common in Europe or Turkey: their faces wear no keffiyeh and no headscarf.
  masculineAnywhere: `
    aaron, adam|آدم, adem, adrian|adrien, alain, alan|آلان, albert, alexander|alexandre, alfred,
    amin|أمين|amine|emin, amir|أمير|ameer|emir, andre, andreas, andrew|andy, anthony|tony|طوني,
    antoine|أنطوان, anton, aram|آرام, arda, arie, arjan, armin, arnaud, arthur|artur, axel, aydin,
    ayhan, ayoub|أيوب|ayyoub|eyup, azad|آزاد, baba|بابا|papa|dad|papi, baran|باران, baris, bart,
    bas, bastian|bastien|bastiaan, batuhan, ben, benjamin, benoit, berat, berk, berkay,
    bernard|bernhard|bernd, bert, bjorn, bob, boris, boulos|بولس, boutros|بطرس|botros, bram,
    brandon, brian|bryan, bruno, bulent, burak, can, carlos, carl|karl, carsten|karsten, cedric,
    cees|kees, cem, cengiz, charles, christian|كريستيان|christiaan, christopher,
    christoph|christophe, claude, clement, colin, cornelis, cyril, daan, damien|damian, dan,
    daniel|دانيال|danial|danyal, danny, dave, david|ديفيد, dennis|denis, detlef, didier, dieter,
    dilshad|دلشاد, dilyar|دلير, dirk, dominik|dominic, donald, douglas, dylan, eddy|eddie,
    edward|eduard, edwin, efe, elias|إلياس|ilyas|ilias, elie|إيلي|eli, emil|emile, emmanuel|emanuel,
    emre, enes, engin, ercan, erdal, erdem, eren, erhan, eric|erik, erkan, ernst, erol, ethan,
    etienne, eymen, fabian|fabien, fabrice, farhad|فرهاد|ferhat, fatih, felix, finn, florian,
    floris|florent, fouad|فؤاد|fuad|fuat, francis, francois, frank|franck, frans|franz,
    frederic|frederik|friedrich, fred|freddy, fritz, furkan, gabriel|جبريل, gary,
    george|جورج|georges|georg, gerald, gerard|gerhard, gerd|gert, gerrit, gijs, gilles, gokhan,
    grandpa|جدو|jeddo|opa|dede, gregor|gregory, guido, guillaume, gunther|gunter|guenter, guus, guy,
    hakan, hannes, hans, harald|harold, haroun|هارون|harun, harry, heiko, heinrich|hendrik|henk,
    heinz, helmut, henri|henry, herbert, hermann|herman, herve, holger, horst, hozan|هوزان, hubert,
    hugo, ian, ibrahim|إبراهيم|ebrahim|brahim, ilker, ingo, ismail|إسماعيل|ismael, ivan, ivo, jaap,
    jack, jacob|jakob, jacques, jake, james, jan, jannik|yannick|yannik, jason, jasper,
    jean pierre|jean paul|jean luc|jean marc|jean claude|jean michel|jean louis|jean jacques|jean francois,
    jeff|jeffrey, jelle, jens, jeremy|jeremie, jeroen, jerome, jerry, jesse, jim|jimmy,
    joachim|jochen, joe, joel, johan|johann|johannes, john|جون|johnny, jonas, jonathan, joop, joost,
    jordi, jorg|joerg, joris, jos, joshua|josh, juan, jules, julian|julien, jurgen|juergen, justin,
    kaan, kadir, kai, karim|كريم|kareem|kerim, kawa|كاوا, keith, kenan|كنان|kinan, kenneth, kerem,
    kevin|كيفن, khalil|خليل|khaleel|halil, kilian, klaas, klaus|claus, koen, konrad, kurt, kyle,
    larry, lars, laurens|laurent, lennart, leonard, leo|leon, levent, levi, liam, linus, loic,
    louis|luis, luca, lucas|lukas, ludwig, luke|luc|luuk, maarten|martijn, mael, malte, manfred,
    manuel, marcel, marco, marcus|markus, marc|mark|مارك, mario, martin|مارتن, mathieu|matthieu,
    mathijs|matthijs|thijs, mats, matteo, matthew|matt, matthias|mathias, maurice|moritz, max,
    maximilian, mehmet, mert, mesut, metin, michael|مايكل|mike, michel|ميشيل|ميشال, milan,
    mourad|مراد|murad|murat, moussa|موسى|musa|mousa, mustafa|مصطفى|mostafa|moustafa, nathan, neil,
    nick, nicolas|nicholas|nikolas, niels|nils, nihat, niklas|niclas, noah, norbert, noud, oguz,
    oguzhan, okan, olaf, oliver|olivier, onur, orhan, oscar|oskar, othman|عثمان|osman|othmane, otto,
    ozan, ozgur, pascal, patrick|باتريك, paul|بول, pedro, peter|بيتر, phil, philipp|philip|philippe,
    pierre|بيير, piet|pieter, pim, qasem|قاسم|kassem|qasim|kasim, quentin, rainer|reiner,
    ralf|ralph, raphael|rafael, ray, raymond, remi|remy, rene, richard|ريتشارد, rick|rik, riza,
    rob|robert|روبرت, roger, roland, rolf, roman|romain, ron|ronald, roy, ruben, rudi|rudolf|ruud,
    ryan, sahin, salim|سليم|saleem|selim, samir|سمير|sameer, sami|سامي|samy, samuel, sander,
    sardar|سردار, scott, sean|shaun, sebastian|sebastien|sebastiaan, selcuk, sem, serdar, serhat,
    serkan, sherko|شيركو, sherwan|شيروان|servan, shiyar|شيار, simon|سيمون, sinan|سنان, sjaak,
    sjoerd, stefan|stephan|stephane, steffen, steven|ستيفن|stephen|steve, stijn, sven, sylvain,
    tarkan, tayfun, ted, teun, theo, thibault|thibaut, thierry, thomas|توماس, thorsten|torsten,
    till, tim, timo, tobias, tolga, tom|توم|tommy, tuncay, turgut, tyler, udo, ugur, ulrich, umit,
    umut, uwe, valentin, vedat, victor|viktor, vincent, volkan, walter|wouter, werner,
    wilhelm|willem|wim, william|will|bill, wolfgang, xavier, yann, yaqoub|يعقوب|yacoub|yakup, yasar,
    yavuz, yigit, yilmaz, yousef|يوسف|youssef|yusuf|yusef|joseph|yousif|josef, yves, zachary, zafer,
    zakaria|زكريا|zakariya|zekeriya
  `,
  feminineAnywhere: `
    abigail, agathe, agnes, alexandra, alice, alicia, alina, aline, alison, amanda, amber,
    amelie|amelia, amy, anastasia, andrea, angela|angelika, angelique|angelina, anita, anja, anke,
    anna|آنا|ana, anneke, annelies|anneliese, annemarie, annette|anette, anne|ann|annie, annika,
    anouk, antje, antonia, arzu, ashley, asli, astrid, audrey, aurelie, aurore, ava, avin|آفين|evin,
    aylin|آيلين, aynur, aysegul, aysel, azra, bahar|بهار, barbara, beate, beatrice|beatrix, bente,
    berfin, berivan|بيريفان, berna, bernadette, bettina, betty, bianca, birgit|brigitte, brenda,
    britta, burcu, buse, canan, cansu, carina|karina, carla|karla, carmen, carol,
    caroline|carolina|karoline|carolien, catherine|katharina|katherine|kathrin|katrin,
    cecile|cecilia, celine|سيلين|selin, ceren, chantal, charlotte, cheryl, chiara, chloe, christa,
    christelle, christiane, christine|christina|كريستينا|kristina, cigdem, cindy,
    claire|كلير, clara|klara,
    claudia, corinna|corinne, cornelia, cynthia, damla, dana|دانا, daniela|danielle, deborah|debora,
    debra, defne, delphine, denise, diana|ديانا, diane, didem, dilan|ديلان, dilara, dilek,
    dina|دينا, donna, doris, dorothea, duygu, ebru, ece, eda, edith, ela, elena|helena|helene|helen,
    eleonore, elif, elisabeth|elizabeth, elise|elisa, elke, ella, ellen, elodie, els, elsa|else,
    emilia|emilie|emily, emma|إيما, erika|erica, estelle, esther, eva|إيفا, evelyn|eveline, evi,
    eylul, ezgi, fabienne, femke, fenna, filiz, fiona, fleur, florence, francoise,
    franziska|francisca, frauke, frieda, funda, gabriele|gabriela|gabrielle, gaby|gabi, gamze,
    geraldine, gerda, gertrud, gisela, gizem, gloria, grace, greta, gudrun, gul, gulay, gulsen,
    gulsum, hacer, hande, hanife, hannah, hanneke, hannelore, havva, hazal, heather, heidi, heike,
    helga, helin|هيلين, hendrika, hevi|هيفي, hilde|hildegard, hulya, ida, ilona, ilse, ineke, ines,
    inge|inga, ingrid, ipek, irem, irene, iris, irmgard, isabel|isabelle|isabella, isla, ivy,
    jacqueline, jade, jana|جنى, jane, janet, janine|janina, janneke, jeanne, jennifer|jenny,
    jessica, jiyan|جيان, joanna|johanna, jolanda, josephine|josefine, joyce, judith|judy, juliane,
    julia|جوليا|julie, juliette, jutta, karen|karin, kate|katie, kathleen, katja, kelly,
    kerstin|kirsten, kimberly, kubra, lale, lara|لارا, larissa, laura|لورا, lauren, lava|لافا,
    layla|ليلى|laila|leila|leyla, lea|leah, leen|لين, lena, leonie, lieke, liesbeth, lieselotte,
    lilian|liliane, lilly|lily|lili, lina|لينا|leena, linda|ليندا, lisa, liv, loes, lotte,
    louise|luise|louisa, lucie|lucia|lucy, lydia, maaike, madeleine, madison, magdalena,
    maike|meike, mai|مي|may, majida|ماجدة|magda, mama|ماما|maman|mum|mom,
    mamie|تيتا|ستي|teta|oma|grandma, mandy, manon, manuela, mara, margaret|margarete|marguerite,
    margot, margriet, marianne, maria|ماريا|marie|ماري|mary, marieke|marijke, marina, marion, marja,
    marjan, marlene|marleen, marlies, marloes, martha|marta, martina|martine,
    maryam|مريم|mariam|miriam|meryem|meriem, mathilde, maya|مايا|maia|maja, megan, melanie, melike,
    melissa, meltem, merel, mia, michelle, mieke, mila, miranda, mireille, mirjam, mirna|ميرنا,
    mona|منى|mouna|muna, monika|monica|monique, nadia|نادية|ناديا|nadja, nadine|نادين|nadin,
    nancy|نانسي, naomi|noemie, natalie|nathalie|ناتالي, natascha, nazan, nazli, nehir, nele, nelly,
    neslihan, nevin, nicole|نيكول, nina, noa, noura|نورا|نورة|nora|noora, nuray, nurten, oceane,
    odile, olga, olivia, ozge, ozlem, pamela, patricia, paula|pauline, pelin, pervin|بروين, petra,
    pia, pinar, rachel|rahel, ramona, rebecca|rebekka, regina|regine, renate, renee, ria, rita|ريتا,
    rojda|روجدا, rojin|روجين, romy, ronja, roos, rosa|rose|روز, rosemarie, ruby, ruth, saar, sabine,
    sabrina, samantha, sandra|ساندرا, sandrine, sanne, sara|سارة|sarah|سارا, saskia, seda, sema,
    semra, serife, sevda, sevgi, sevil, sevim, sharon, shirley, sibel, sila, silke,
    silvia|sylvia|sylvie, simone, sofia|صوفيا|sophia|sophie|sofie, solin|سولين, songul,
    sonja|sonia|سونيا, stefanie|stephanie, stella, sude, suzan|سوزان|susan|suzanne|susanne, svenja,
    tamara|تمارا, tanja|tanya, tatjana, tess|tessa, theresa|therese|تيريز, thuraya|ثريا|soraya,
    tina, tineke, tuba, tugba, tulay, ulla, ulrike, ursula, ute, valentina, valerie|valeria,
    vanessa, vera, verena, veronika|veronique|veronica, victoria|viktoria, virginia, virginie,
    vivian|vivienne, waltraud, wendy, wiebke, wilhelmina, willemijn, wilma,
    yasmin|ياسمين|yasmine|yasmeen|jasmin|jasmine|yasemin, yeliz, yildiz, yvette, yvonne, zeliha,
    zoe, zozan|زوزان, mira|ميرا, naya|نايا, sirin|سيرين|sirine, talia|تاليا
  `,
  // Names that people give to sons and daughters alike.
  unrestricted: `
    alex, camille, chris, jean, sam,
    nour|نور|noor|nur, jihad|جهاد|jehad, ihsan|إحسان|ehsan, islam|إسلام|eslam, nidal|نضال|nedal,
    salam|سلام|salaam, joud|جود|jood, shams|شمس|chams, hikmat|حكمت|hekmat, ismat|عصمت|esmat,
    raja|رجاء|rajaa, nihad|نهاد|nehad, alaa|علاء|ala, sabah|صباح,
    ward|ورد, wiam|وئام, wissam|وسام, baraa|براء, diaa|ضياء, majd|مجد, zain|زين|zein|zayn
  `,
};

/** Brings a name into one form, however a phone writes its letters. */
export function normalizeAvatarName(name: string): string {
  // The order of these steps matters. NFKD comes first, because an accent can be removed only once
  // it is split from its letter: "Élise" becomes "elise". Joiners are deleted and not turned into
  // spaces, so a word written with one stays a single word. Hyphens and apostrophes do become
  // spaces, so "Jean-Pierre" reads as "jean pierre". Runs of spaces are joined and the ends
  // trimmed last, since the steps before can leave new spaces. NFKD also turns the non-breaking
  // space of `joinBeginnings` into a plain one, so a joined name keeps its key.
  return (
    name
      .normalize('NFKD')
      .toLowerCase()
      // Removes accents, short vowels, and the hamza, which NFKD has split from its letter.
      .replace(/\p{M}/gu, '')
      // Removes joiners, direction marks, and the strokes that stretch Arabic words.
      .replace(/[\u0640\u200c-\u200f\u202a-\u202e\u2066-\u2069]/g, '')
      .replace(/\u0671/g, '\u0627')
      .replace(/\u0649/g, '\u064a')
      .replace(/[-\u2019']/g, ' ')
      .replace(/\s+/g, ' ')
      .trim()
  );
}

/** Also reads letters alike that are often typed in place of each other: ة and ه, ı and i. */
const foldLetters = (name: string) =>
  normalizeAvatarName(name).replace(/ة/g, 'ه').replace(/ı/g, 'i');

/** Whether two names differ at most in marks, signs, and letters that are typed for each other. */
export const isWrittenAlike = (one: string, other: string): boolean =>
  foldLetters(one) === foldLetters(other);

/** Maps every spelling to its name. Throws for a spelling that stands in the table twice. */
export function indexAvatarNames(table: NameTable): ReadonlyMap<string, KnownName> {
  // A map knows only what was put into it. In a plain object, a typed word such as "constructor"
  // would find an inherited value.
  const index = new Map<string, KnownName>();
  // The order of the presentations has no effect on the result, because a repeated spelling throws
  // and never replaces an earlier one.
  for (const presentation of Object.keys(table) as Presentation[]) {
    // The whole block is folded before it is split. This turns each line break with its
    // indentation into one space, so that a comma at the end of a line also becomes the separator
    // ", ". A comma without a space or line break behind it would not split, and two names would
    // become one spelling. Folding here must stay the same as in `knownAvatarName`: "فاطمة" is
    // stored with ه at its end, and a lookup finds it only because the typed name is changed in
    // the same way.
    for (const entry of foldLetters(table[presentation]).split(', ')) {
      const spellings = entry.split('|');
      // All spellings of an entry share this one object. For "ali|علي|aly" the key is "ali",
      // whichever of the three is typed. Putting another spelling first, or a new one before it,
      // therefore changes the key for the whole entry. An entry without "|" is its own key.
      // Splitting gives at least one part, so the first spelling is there.
      const name = { key: spellings[0]!, presentation };
      for (const spelling of spellings) {
        // The spellings are compared after folding, so two that look different in the table can
        // still clash, such as one with ى and one with ي at the end. A repeat within one entry
        // throws as well, because each spelling is stored before the next is checked. As the map
        // is built at the first lookup, a repeated spelling in the table shows up there and not
        // when the module loads.
        if (index.has(spelling)) throw new Error(`Duplicate avatar name alias: ${spelling}`);
        index.set(spelling, name);
      }
    }
  }
  return index;
}

/** Made when the first name is looked up, because it would hold up the start of a slow phone. */
let known: ReadonlyMap<string, KnownName> | undefined;
/**
 * The most words that a lookup tries as one name. "abd al rahman" needs three of them. A spelling
 * of more than four words could stand in the table, but no lookup would find it, so this number
 * has to grow with such an entry.
 */
const LONGEST_NAME = 4;

/**
 * "Father of", "mother of" and "servant of", as in "Abdulkarim", with their spellings in all
 * languages of the app. They tell a man from a woman, whatever name follows.
 */
const BEGINNINGS = [
  { key: 'abu', presentation: 'masculine', letters: /^(?:[ae]?b(?:o[eu]|u) |abo |[اأ]بو ?|بو )/ },
  { key: 'umm', presentation: 'feminine', letters: /^(?:(?:o[eu]|[eiou])mm? |[اأ]م )/ },
  { key: 'amat', presentation: 'feminine', letters: /^(?:amat(?: | ?[aeu]l ?)|[اأ]م[هة] )/ },
  {
    key: 'abd',
    presentation: 'masculine',
    letters: /^(?:abe?d(?: ?[aeou]+[lnrsz])? ?|عبد ?(?:ال)?)/,
  },
] as const;

/**
 * Cutting off the first character removes the "^", so that a beginning is also found behind other
 * words. Each pattern therefore has to start with "^" and keep its alternatives inside a group, or
 * the joined pattern would read them wrongly. `source` leaves out the flags, and `ANYWHERE` sets
 * its own: it reads names as they were typed, with capitals, while `knownAvatarName` uses the
 * single patterns on lower-case text. In "Umm Ali", the space behind "Umm" is replaced. In
 * "Abdulkarim" the beginning contains no space, and nothing changes.
 */
const anyBeginning = BEGINNINGS.map(({ letters }) => letters.source.slice(1)).join('|');
/** The Arabic "and" may be written before a beginning as one word with it. */
const ANYWHERE = new RegExp(`(^|[^\\p{L}]و?)((?:${anyBeginning})+)(?=\\p{L})`, 'giu');

/**
 * Puts a non-breaking space behind "father of" and the like, which are no names by themselves: only
 * with the next word do they make one.
 */
export const joinBeginnings = (name: string): string =>
  name.replace(
    ANYWHERE,
    (_, before: string, beginning: string) => before + beginning.replace(/ /g, '\u00A0'),
  );

/**
 * Finds the longest known name that the typed one begins with, as people add family names and
 * nicknames.
 */
export function knownAvatarName(name: string): KnownName | undefined {
  // Builds the map once, and later calls, including those this method makes to itself, use it
  // again. If building throws, `known` stays unset and the next lookup tries again.
  known ??= indexAvatarNames(AVATAR_NAMES);
  // Neither "Ali's mom" nor "Ali, Sara" is Ali. Other signs, such as emoji, are left out.
  const words = foldLetters(name.replace(/['\u2019]s /g, 's ')).match(/[\p{L},،]+/gu) ?? [];
  // One space between the words is what the patterns of the beginnings expect, whatever stood
  // there before: "Abu.Ali" becomes "abu ali". Commas stay part of their word, so "ali," is not
  // found as "ali". The "'s" has to be joined to its word before folding, which would turn the
  // apostrophe into a space and leave "ali" as a word of its own.
  const folded = words.join(' ');
  // Going from long to short lets the more exact name win. "Jean Pierre" is found as two words and
  // counts as masculine, while "jean" alone is unrestricted. In the same way "nour eddine" is not
  // taken for "nour". With fewer than four words, the first rounds just repeat the whole name.
  for (let count = LONGEST_NAME; count > 0; count -= 1) {
    // The words are counted from the start, so a known name behind an unknown word is not found:
    // "Ali Hassan" gives "ali", but "Dr Ali" gives nothing.
    const found = known.get(words.slice(0, count).join(' '));
    // This is the object in the shared map, not a copy. A caller that changed it would change the
    // name for every later lookup.
    if (found) return found;
  }
  // The beginnings are tried only after the table, because some whole names start like one.
  // "Abdullah" would otherwise lose "abdul" and end up with the key "abd l", apart from its other
  // spellings.
  for (const { key, presentation, letters } of BEGINNINGS) {
    // Only the start of the name is cut. "abdulkarim" loses "abdul", and "karim" is looked up,
    // which gives "abd karim". Beginnings may follow each other: "abu abd alkarim" first loses
    // "abu ", and the call for the rest returns "abd karim", so the key is "abu abd karim". Each
    // call gets a shorter text, so this comes to an end.
    const rest = folded.replace(letters, '');
    // An empty rest means that only the beginning was typed, such as "abd", which is no name yet.
    // An unchanged text means that this pattern did not match. Without the second check, the
    // method would call itself with the same text without end.
    if (rest === '' || rest === folded) continue;
    // Of an unknown name only the first letter counts, so that the face does not change with each
    // letter that is typed.
    return { key: `${key} ${knownAvatarName(rest)?.key ?? rest[0]}`, presentation };
  }
  // Reached when neither the table nor a beginning helps, and also for a text without letters,
  // such as a single emoji. Callers need a fallback of their own.
  return undefined;
}

/** Returns a key that is the same for all spellings of a known name. */
export function avatarNameKey(name: string): string {
  // "Mohamed" and "محمد" both give "mohammad". Only the part that was recognized counts for a
  // known name, so a family name behind it does not change the key. For an unknown name the whole
  // text counts, with its further words and signs, so "Dr Ali" keeps the key "dr ali".
  return knownAvatarName(name)?.key ?? normalizeAvatarName(name);
}
